// What the editors of name and flag share: the first change is free, later ones cost coins.
#pragma once

#include "engine/scene/Task.h"
#include "savedata/PropTypes.h"
#include "ui/ChildViews.h"
#include "ui/binding/BindableProperty.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

class ProfileEditor : public DimmingView {
 public:
  // False, and the player is told why, when the field holds no nickname.
  static bool CheckNickname(InputField& input);
  // Shows that the game is busy until the server has answered, and why it has refused. False too when the
  // account has changed.
  static Task<bool> IsAccepted(Task<int> request);

  // Overrides run these too.
  void InitOnce() override;
  void Init() override;

 protected:
  struct Terms {
    bool (*needsCoin)();
    void (*setNeedsCoin)(bool);
    PropCostForType costFor;
    const char* successKey;
  };
  virtual Terms GetTerms() const = 0;
  // Asks the server; none when what the player has entered won't do.
  virtual std::optional<Task<int>> Request() = 0;
  // What the player has entered won't do, or the server doesn't take it.
  virtual void OnRefused() {}
  // Clicks the button that is shown.
  void Confirm() { (m_buy->Owner().IsActiveSelf() ? m_buy : m_confirm)->Click(); }
  Routine SlideIn();
  Routine SlideOut();

  TBindableValue<bool> m_isServerRequest;

 private:
  static Task<> Change(Ref<ProfileEditor> self, bool isPaid);

  Widget<UIRect> m_root{this, "Root"};
  Widget<Transform> m_coinRoot{this, "CoinRoot"};
  Widget<Button> m_confirm{this, "Root/ConfirmBtn"}, m_buy{this, "Root/BuyBtn"},
      m_close{this, "Root/CloseBtn"};
  Widget<Text> m_price{this, "Root/BuyBtn/Text (TMP)"};
  Widget<SceneObject> m_costNotice{this, "Root/CostNotice"};
  Vec2 m_restPosition;
  ChildViews<> coinView{this};
};

}  // namespace game
