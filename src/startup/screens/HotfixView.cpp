#include "core/Subscriptions.h"
#include "core/events/ui/Loading.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

// Tells in the first scene how far the download of new content is.
class HotfixView : public Component {
 public:
  Ref<Slider> m_progress;
  Ref<Text> m_tips;
  Ref<SceneObject> m_wait;  // seen until there is something to tell
  FIELDS(HotfixView, m_progress, m_tips, m_wait)

  void OnCreate() override {
    m_progress->Owner().SetActive(false);
    m_subscriptions.Add<UIEvent::MainLoadingSceneTip>({this, &HotfixView::OnTip});
    m_subscriptions.Add<UIEvent::LoadingProgress>({this, &HotfixView::MakeWay});
  }

 private:
  Subscriptions m_subscriptions{this};

  // For the loading screen, which it would lie over.
  void MakeWay(const UIEvent::LoadingProgress&) { Owner().SetActive(false); }
  void OnTip(const UIEvent::MainLoadingSceneTip& tip) {
    m_wait->SetActive(false);
    SetTextAndFont(*m_tips, tip.TipKey);
    if (!tip.CurrrentDownloadSize.empty() && !tip.TotalDownloadSize.empty())
      m_tips->SetText(Format(m_tips->GetText(), tip.CurrrentDownloadSize, tip.TotalDownloadSize));
    m_progress->Owner().SetActive(tip.IsDownloading);
    m_progress->SetValue(tip.DownloadProgress);
  }
};
REGISTER_CLASS(HotfixView)

}  // namespace game
