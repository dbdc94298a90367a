#include "core/Subscriptions.h"
#include "core/UIViewName.h"
#include "core/events/ui/Dialogue.h"
#include "story/dialogue/VornDialogManager.h"
#include "story/timelines/PlayableBehaviourBase.h"

namespace game {

// A dialogue within a cut-scene. At the clip's end the timeline waits until the player is through with it.
struct AVGAsset : TimelineClip {
  std::string AVGDialogName;  // of its graph in AVG/
  int AVGID = 0;
  bool IsNewStyle = false;  // in the small layout
  FIELDS_EXTENDING(AVGAsset, TimelineClip, AVGDialogName, AVGID, IsNewStyle)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class AVGBehaviour : public PlayableBehaviourBase {
 public:
  AVGBehaviour(const AVGAsset& asset, Director&) : m_asset(asset) {}

  void OnCreate() override { m_subscriptions.Add<UIEvent::EndAVG>({this, &AVGBehaviour::onAVGOver}); }
  void OnDestroy() override { m_subscriptions.Clear(); }

 private:
  void OnClipStart() override {
    if (GoesOn()) return;
    m_isLoadAVG = true;
    VornDialogManager::Instance().LoadAVGView(
        "AVG/" + m_asset.AVGDialogName + ".asset", m_asset.AVGID,
        m_asset.IsNewStyle ? UIViewName::AVGDialogTipStyle : UIViewName::AVGDialog, true);
  }
  void OnClipEnd() override {
    if (m_isLoadAVG && HasRunOut(*this)) GetDirector().Pause();
  }
  void onAVGOver(const UIEvent::EndAVG& end) {
    if (end.avgID == m_asset.AVGID && std::exchange(m_isLoadAVG, false)) GetDirector().Resume();
  }

  const AVGAsset& m_asset;
  bool m_isLoadAVG = false;  // its dialogue is open, or about to be
  Subscriptions m_subscriptions;
};

PLAIN_TRACK(AVGTrack)
CLIP_BEHAVIOUR(AVGAsset, AVGBehaviour)

}  // namespace game
