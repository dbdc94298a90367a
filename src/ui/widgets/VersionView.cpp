#include "core/ApplicationInfo.h"
#include "engine/interface/Text.h"
#include "ui/UIView.h"

namespace game {

// The game's version in a corner of the screen.
class VersionView : public UIView<> {
 public:
  void Init() override { m_versionText->SetText("v" + ApplicationInfo::FullVersion()); }

 private:
  Widget<Text> m_versionText{this, "Version"};
};
REGISTER_CLASS(VersionView)

}  // namespace game
