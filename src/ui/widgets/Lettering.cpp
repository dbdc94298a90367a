#include "engine/interface/Canvas.h"
#include "ui/UIManager.h"

namespace game {

// Words of a scene that are drawn with the views, below all of them, and so are sharp in a coarse world too.
class Lettering : public Component {
 public:
  void OnEnable() override { GetComponent<Canvas>()->SetCamera(&UIManager::UICamera()); }
};
REGISTER_CLASS(Lettering)

}  // namespace game
