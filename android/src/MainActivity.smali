# The game's one screen: its page in a web view. What the page asks of the phone as QuarnfellPhone is answered here.
.class public Lorg/quarnfell/game/MainActivity;
.super Landroid/app/Activity;
.implements Landroid/webkit/ValueCallback;
.implements Ljava/lang/Runnable;

.field private web:Landroid/webkit/WebView;
.field private isAwake:Z
.field private isOver:Z

.method public constructor <init>()V
    .registers 1
    invoke-direct {p0}, Landroid/app/Activity;-><init>()V
    return-void
.end method

.method protected onCreate(Landroid/os/Bundle;)V
    .registers 5
    invoke-super {p0, p1}, Landroid/app/Activity;->onCreate(Landroid/os/Bundle;)V

    new-instance v0, Landroid/webkit/WebView;
    invoke-direct {v0, p0}, Landroid/webkit/WebView;-><init>(Landroid/content/Context;)V
    iput-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    const v1, 0xff2b1d3a  # as the window behind it
    invoke-virtual {v0, v1}, Landroid/webkit/WebView;->setBackgroundColor(I)V

    invoke-virtual {v0}, Landroid/webkit/WebView;->getSettings()Landroid/webkit/WebSettings;
    move-result-object v1
    const/4 v2, 0x1
    invoke-virtual {v1, v2}, Landroid/webkit/WebSettings;->setJavaScriptEnabled(Z)V
    invoke-virtual {v1, v2}, Landroid/webkit/WebSettings;->setDomStorageEnabled(Z)V
    invoke-virtual {v1, v2}, Landroid/webkit/WebSettings;->setDatabaseEnabled(Z)V
    invoke-virtual {v1, v2}, Landroid/webkit/WebSettings;->setUseWideViewPort(Z)V
    const/4 v2, 0x0
    invoke-virtual {v1, v2}, Landroid/webkit/WebSettings;->setMediaPlaybackRequiresUserGesture(Z)V

    new-instance v1, Lorg/quarnfell/game/PageClient;
    invoke-direct {v1}, Lorg/quarnfell/game/PageClient;-><init>()V
    invoke-virtual {v0, v1}, Landroid/webkit/WebView;->setWebViewClient(Landroid/webkit/WebViewClient;)V
    const-string v1, "QuarnfellPhone"
    invoke-virtual {v0, p0, v1}, Landroid/webkit/WebView;->addJavascriptInterface(Ljava/lang/Object;Ljava/lang/String;)V

    invoke-virtual {p0, v0}, Landroid/app/Activity;->setContentView(Landroid/view/View;)V
    const-string v1, "https://quarnfell.example/index.html"  # progress is kept under this address: it must never change
    invoke-virtual {v0, v1}, Landroid/webkit/WebView;->loadUrl(Ljava/lang/String;)V
    return-void
.end method

# Full screen, taken again whenever the window comes back to the front.
.method public onWindowFocusChanged(Z)V
    .registers 4
    invoke-super {p0, p1}, Landroid/app/Activity;->onWindowFocusChanged(Z)V
    if-eqz p1, :done
    iget-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    const/16 v1, 0x1006  # IMMERSIVE_STICKY, FULLSCREEN, HIDE_NAVIGATION
    invoke-virtual {v0, v1}, Landroid/webkit/WebView;->setSystemUiVisibility(I)V
    :done
    return-void
.end method

# ---- coming and going

# Android may end the game at any time from here on, so it saves before the page is paused.
.method protected onPause()V
    .registers 4
    iget-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    const-string v1, "window.quarnfell&&quarnfell.leave()"
    const/4 v2, 0x0
    invoke-virtual {v0, v1, v2}, Landroid/webkit/WebView;->evaluateJavascript(Ljava/lang/String;Landroid/webkit/ValueCallback;)V
    invoke-virtual {v0}, Landroid/webkit/WebView;->onPause()V
    invoke-super {p0}, Landroid/app/Activity;->onPause()V
    return-void
.end method

.method protected onResume()V
    .registers 4
    invoke-super {p0}, Landroid/app/Activity;->onResume()V
    iget-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    invoke-virtual {v0}, Landroid/webkit/WebView;->onResume()V
    const-string v1, "window.quarnfell&&quarnfell.enter()"
    const/4 v2, 0x0
    invoke-virtual {v0, v1, v2}, Landroid/webkit/WebView;->evaluateJavascript(Ljava/lang/String;Landroid/webkit/ValueCallback;)V
    return-void
.end method

.method protected onDestroy()V
    .registers 3
    iget-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    invoke-virtual {v0}, Landroid/webkit/WebView;->getParent()Landroid/view/ViewParent;
    move-result-object v1
    check-cast v1, Landroid/view/ViewGroup;
    invoke-virtual {v1, v0}, Landroid/view/ViewGroup;->removeView(Landroid/view/View;)V
    invoke-virtual {v0}, Landroid/webkit/WebView;->destroy()V
    invoke-super {p0}, Landroid/app/Activity;->onDestroy()V
    return-void
.end method

# The back key is the game's.
.method public onBackPressed()V
    .registers 3
    iget-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    const-string v1, "window.quarnfell&&quarnfell.back()"
    invoke-virtual {v0, v1, p0}, Landroid/webkit/WebView;->evaluateJavascript(Ljava/lang/String;Landroid/webkit/ValueCallback;)V
    return-void
.end method

# Whether the game has taken it. If not, it isn't running, and the phone's home screen comes.
.method public onReceiveValue(Ljava/lang/Object;)V
    .registers 4
    const-string v0, "true"
    invoke-virtual {v0, p1}, Ljava/lang/String;->equals(Ljava/lang/Object;)Z
    move-result v0
    if-nez v0, :taken
    const/4 v0, 0x1
    invoke-virtual {p0, v0}, Landroid/app/Activity;->moveTaskToBack(Z)Z
    :taken
    return-void
.end method

# ---- what the page asks for, on a thread of its own

# For so many milliseconds, with a strength from 1 to 255, which Android knows since version 8.
.method public vibrate(II)V
    .registers 8
    .annotation runtime Landroid/webkit/JavascriptInterface;
    .end annotation
    const-string v0, "vibrator"
    invoke-virtual {p0, v0}, Landroid/app/Activity;->getSystemService(Ljava/lang/String;)Ljava/lang/Object;
    move-result-object v0
    check-cast v0, Landroid/os/Vibrator;
    int-to-long v1, p1
    sget v3, Landroid/os/Build$VERSION;->SDK_INT:I
    const/16 v4, 0x1a
    if-lt v3, v4, :older
    invoke-static {v1, v2, p2}, Landroid/os/VibrationEffect;->createOneShot(JI)Landroid/os/VibrationEffect;
    move-result-object v1
    invoke-virtual {v0, v1}, Landroid/os/Vibrator;->vibrate(Landroid/os/VibrationEffect;)V
    return-void
    :older
    invoke-virtual {v0, v1, v2}, Landroid/os/Vibrator;->vibrate(J)V
    return-void
.end method

.method public keepAwake(Z)V
    .registers 2
    .annotation runtime Landroid/webkit/JavascriptInterface;
    .end annotation
    iput-boolean p1, p0, Lorg/quarnfell/game/MainActivity;->isAwake:Z
    invoke-virtual {p0, p0}, Landroid/app/Activity;->runOnUiThread(Ljava/lang/Runnable;)V
    return-void
.end method

# The text that was copied last, or null.
.method public clipboard()Ljava/lang/String;
    .registers 2
    .annotation runtime Landroid/webkit/JavascriptInterface;
    .end annotation
    const-string v0, "clipboard"
    invoke-virtual {p0, v0}, Landroid/app/Activity;->getSystemService(Ljava/lang/String;)Ljava/lang/Object;
    move-result-object v0
    check-cast v0, Landroid/content/ClipboardManager;
    invoke-virtual {v0}, Landroid/content/ClipboardManager;->getText()Ljava/lang/CharSequence;
    move-result-object v0
    if-eqz v0, :none
    invoke-virtual {v0}, Ljava/lang/Object;->toString()Ljava/lang/String;
    move-result-object v0
    return-object v0
    :none
    const/4 v0, 0x0
    return-object v0
.end method

.method public close()V
    .registers 2
    .annotation runtime Landroid/webkit/JavascriptInterface;
    .end annotation
    const/4 v0, 0x1
    iput-boolean v0, p0, Lorg/quarnfell/game/MainActivity;->isOver:Z
    invoke-virtual {p0, p0}, Landroid/app/Activity;->runOnUiThread(Ljava/lang/Runnable;)V
    return-void
.end method

.method public run()V
    .registers 3
    iget-object v0, p0, Lorg/quarnfell/game/MainActivity;->web:Landroid/webkit/WebView;
    iget-boolean v1, p0, Lorg/quarnfell/game/MainActivity;->isAwake:Z
    invoke-virtual {v0, v1}, Landroid/webkit/WebView;->setKeepScreenOn(Z)V
    iget-boolean v1, p0, Lorg/quarnfell/game/MainActivity;->isOver:Z
    if-eqz v1, :stay
    invoke-virtual {p0}, Landroid/app/Activity;->finish()V
    :stay
    return-void
.end method
