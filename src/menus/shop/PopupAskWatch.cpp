/*
 * Yes starts the gem video and hides the popup after the reward; No hides it directly.
 */
#include "menus/shop/PopupAskWatch.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/shop/GemVideo.h"

REGISTER_COMPONENT(PopupAskWatch)

void PopupAskWatch::OnStart() {
    btnYes->click.Add({this, [this] { GemVideo::Watch(btnYes, {this, &PopupAskWatch::Hide}); }});
    btnNo->click.Add({this, &PopupAskWatch::Hide});
}
