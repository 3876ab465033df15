# What the page asks of the world: its own files come from the package, and what it opens goes to other programs.
.class public Lorg/quarnfell/game/PageClient;
.super Landroid/webkit/WebViewClient;

.method public constructor <init>()V
    .registers 1
    invoke-direct {p0}, Landroid/webkit/WebViewClient;-><init>()V
    return-void
.end method

.method private static isOwn(Landroid/net/Uri;)Z
    .registers 3
    const-string v0, "quarnfell.example"
    invoke-virtual {p0}, Landroid/net/Uri;->getHost()Ljava/lang/String;
    move-result-object v1
    invoke-virtual {v0, v1}, Ljava/lang/String;->equals(Ljava/lang/Object;)Z
    move-result v0
    return v0
.end method

# Called on a thread of the web view's own. null leaves the request to the network.
.method public shouldInterceptRequest(Landroid/webkit/WebView;Landroid/webkit/WebResourceRequest;)Landroid/webkit/WebResourceResponse;
    .registers 7
    const/4 v3, 0x0
    invoke-interface {p2}, Landroid/webkit/WebResourceRequest;->getUrl()Landroid/net/Uri;
    move-result-object v0
    invoke-static {v0}, Lorg/quarnfell/game/PageClient;->isOwn(Landroid/net/Uri;)Z
    move-result v1
    if-eqz v1, :none
    invoke-virtual {v0}, Landroid/net/Uri;->getPath()Ljava/lang/String;
    move-result-object v0
    const/4 v1, 0x1
    invoke-virtual {v0, v1}, Ljava/lang/String;->substring(I)Ljava/lang/String;
    move-result-object v0

    invoke-virtual {p1}, Landroid/webkit/WebView;->getContext()Landroid/content/Context;
    move-result-object v1
    invoke-virtual {v1}, Landroid/content/Context;->getAssets()Landroid/content/res/AssetManager;
    move-result-object v1
    :open
    invoke-virtual {v1, v0}, Landroid/content/res/AssetManager;->open(Ljava/lang/String;)Ljava/io/InputStream;
    move-result-object v1
    :opened
    .catch Ljava/io/IOException; {:open .. :opened} :none

    invoke-static {v0}, Lorg/quarnfell/game/PageClient;->typeOf(Ljava/lang/String;)Ljava/lang/String;
    move-result-object v0
    new-instance v2, Landroid/webkit/WebResourceResponse;
    invoke-direct {v2, v0, v3, v1}, Landroid/webkit/WebResourceResponse;-><init>(Ljava/lang/String;Ljava/lang/String;Ljava/io/InputStream;)V
    return-object v2

    :none
    return-object v3
.end method

# By the end of the name. Pictures are known by their content.
.method private static typeOf(Ljava/lang/String;)Ljava/lang/String;
    .registers 3
    const-string v1, "text/html"
    const-string v0, ".html"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    if-nez v0, :known
    const-string v1, "text/javascript"
    const-string v0, ".js"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    if-nez v0, :known
    const-string v1, "application/wasm"
    const-string v0, ".wasm"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    if-nez v0, :known
    const-string v1, "application/octet-stream"
    :known
    return-object v1
.end method

# Without this the page would make way for what it opens.
.method public shouldOverrideUrlLoading(Landroid/webkit/WebView;Landroid/webkit/WebResourceRequest;)Z
    .registers 6
    invoke-interface {p2}, Landroid/webkit/WebResourceRequest;->getUrl()Landroid/net/Uri;
    move-result-object v0
    invoke-static {v0}, Lorg/quarnfell/game/PageClient;->isOwn(Landroid/net/Uri;)Z
    move-result v1
    if-nez v1, :own
    new-instance v1, Landroid/content/Intent;
    const-string v2, "android.intent.action.VIEW"
    invoke-direct {v1, v2, v0}, Landroid/content/Intent;-><init>(Ljava/lang/String;Landroid/net/Uri;)V
    invoke-virtual {p1}, Landroid/webkit/WebView;->getContext()Landroid/content/Context;
    move-result-object v0
    :start
    invoke-virtual {v0, v1}, Landroid/content/Context;->startActivity(Landroid/content/Intent;)V
    :started
    .catch Landroid/content/ActivityNotFoundException; {:start .. :started} :missing
    :missing
    const/4 v0, 0x1
    return v0
    :own
    const/4 v0, 0x0
    return v0
.end method

# Android ends the page's own process when memory runs short. The game starts again from what it has saved: at once if
# the player sees it, and else when he comes back, since in the background it would take the memory again.
.method public onRenderProcessGone(Landroid/webkit/WebView;Landroid/webkit/RenderProcessGoneDetail;)Z
    .registers 5
    invoke-virtual {p1}, Landroid/webkit/WebView;->getContext()Landroid/content/Context;
    move-result-object v0
    check-cast v0, Landroid/app/Activity;
    invoke-virtual {p1}, Landroid/webkit/WebView;->getWindowVisibility()I
    move-result v1
    if-nez v1, :unseen
    invoke-virtual {v0}, Landroid/app/Activity;->recreate()V
    goto :done
    :unseen
    invoke-virtual {v0}, Landroid/app/Activity;->finish()V
    :done
    const/4 v0, 0x1
    return v0
.end method
