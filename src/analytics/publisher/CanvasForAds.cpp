/*
 * Sends a click on the placeholder to the store page of the advertised game, found by its Android
 * id.
 */
#include "analytics/publisher/CanvasForAds.h"

#include "engine/device/Device.h"
#include "ui/binding/Bindings.h"

namespace game::Pellor {

REGISTER_CLASS(CanvasForAds)

void CanvasForAds::OnCreate() {
  if (placeholder) OnClick(*placeholder, {this, &CanvasForAds::OnClickBAD});
}

void CanvasForAds::OnClickBAD() { Device::OpenLink("market://details?id=" + BADGameAndroidID); }

}  // namespace game::Pellor
