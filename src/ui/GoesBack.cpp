#include "engine/interface/Button.h"
#include "ui/IUIView.h"

namespace game {

// A button that leads out of its view as Escape does. The styles of close buttons have it.
class GoesBack : public Component {
 public:
  void OnCreate() override { GetComponent<Button>()->Clicked().Add({this, &GoesBack::Leave}); }

 private:
  void Leave() {
    if (IUIView* view = Owner().GetInParents<IUIView>(); view && IsEnabled()) view->Cancel();
  }
};
REGISTER_CLASS(GoesBack)

}  // namespace game
