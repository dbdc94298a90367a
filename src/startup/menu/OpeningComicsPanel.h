#pragma once

#include <map>
#include <memory>
#include <vector>

#include "config/AudioType.h"
#include "startup/menu/TweenPlayerController.h"
#include "ui/UIView.h"

namespace game {

struct PlayingAudioSource;

// The comic before the first lesson. Its elements come in groups; a tap hurries a group or calls the next
// one, a held finger makes everything faster.
class OpeningComicsPanel : public UIView<> {
 public:
  struct ElementInfo {
    Ref<ATweenPlayer> Player;
    AudioType SFX{};         // when it begins to move
    bool WaitSFX = false;    // its group goes on until the sound ends
    int StopUntilIndex = 0;  // the sound ends when this group begins; 0: by itself
    FIELDS(ElementInfo, Player, SFX, WaitSFX, StopUntilIndex)
  };
  struct ElementSet {
    bool SwitchPageSFX = false;
    std::vector<ElementInfo> Elements;
    FIELDS(ElementSet, SwitchPageSFX, Elements)
  };
  // A page that drops away when a group begins.
  struct PageInfo {
    int Index = 0;
    Ref<Transform> Page;
    FIELDS(PageInfo, Index, Page)
  };

  std::vector<ElementSet> m_comicsElements;
  std::vector<PageInfo> m_switchPageInfo;
  float AutoPlayTime = 0.2f;  // the next group begins by itself
  float m_skipDuration = 4;   // how long the skip button stays
  FIELDS_EXTENDING(OpeningComicsPanel, IUIView, m_comicsElements, m_switchPageInfo, AutoPlayTime,
                   m_skipDuration)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;
  void Cancel() override { Skip(); }

 private:
  using PlayingAudio = std::shared_ptr<PlayingAudioSource>;

  void Next();
  void Skip();
  void OnPointerDown();
  void OnPointerUp() { m_pointerPressTime = -1; }
  bool IsProcessing() const;
  bool IsFastPlay() const;
  void StopCurrent();
  void BeginGroup();
  void PlaySFX(const ElementInfo& element);
  void OnSoundStarts(const AudioSource& source, bool isWait);
  void ShowSkip();
  void RefreshSkip();

  Widget<UIRect> m_interactive{this, "InteractiveBtn"};
  Widget<WidgetGroup> m_cg{this, "Skip"};
  Widget<Button> m_skip{this, "Skip/Button"};
  Widget<SceneObject> m_waitRoot{this, "Wait"};

  TweenPlayerController m_tweenCtrl;
  int m_curIndex = -1;  // the group
  bool m_isShowSkip = false;
  float m_showTimer = 0;
  float m_sfxTimer = 0;         // since the comic began
  float m_sfxEndTimestamp = 0;  // when the last sound ends that is waited for
  // Those that play, and by the group that ends them. They test as ended when their source plays another one.
  std::vector<PlayingAudio> m_sfxInfo;
  std::map<int, PlayingAudio> m_untilMap;
  float m_autoPlayTimer = 0;
  float m_pointerPressTime = -1;  // -1: not pressed
  float m_originBGM = 0;          // how loud the music was
  bool m_isSkipped = false;
};

}  // namespace game
