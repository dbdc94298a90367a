#include "engine/interface/WorldText.h"

#include "engine/interface/Canvas.h"

namespace engine {

REGISTER_CLASS(WorldText);

void WorldText::OnCreate() {
  Text::OnCreate();
  if (Canvas* canvas = Canvas::AddTo(Owner())) canvas->SetPlace(CanvasPlace::World);
}

}  // namespace engine
