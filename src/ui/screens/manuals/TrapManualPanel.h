/*
 * Declares the trap pages of the manual: the ids in display order, the pager, the cards of the
 * current page and the detail part. Most of the detail widgets are fed through the view model,
 * while the rows of properties are child views. Cards and rows have separate holders, so that
 * either can be replaced without closing the other.
 */
#pragma once

#include <vector>

#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/trapinfo/TrapIconVM.h"
#include "ui/screens/manuals/Pager.h"

namespace game {

class TrapCard2;

// All traps, the player's own first, and all about the one that the player has opened.
class TrapManualPanel : public UIView<> {
 public:
  static constexpr size_t PER_PAGE_ITEM_COUNT = 9;
  Color TrapDetailTextColor;
  FIELDS_EXTENDING(TrapManualPanel, IUIView, TrapDetailTextColor)

  void InitOnce() override;
  void Init() override;

 private:
  void ShowPageTrap(int page);
  void OpenCard(int trapID);
  void OnSelectTrap(int trapID);

  Widget<TrapIconVM> m_trapvm{this, ""};
  Widget<Pager> m_pager{this, "Pager"};
  Widget<Transform> m_trapListRoot{this, "List"}, m_trapInfoRoot{this, "Detail/Properties"};
  Widget<SceneObject> m_detailRoot{this, "Detail"}, m_hint{this, "Hint"};
  Widget<Image> m_icon{this, "Detail/Icon"}, m_typeIcon{this, "Detail/TypeIcon"};
  Widget<Text> m_name{this, "Detail/Name"}, m_type{this, "Detail/Type"};
  Widget<Text> m_story{this, "Detail/Story"}, m_info{this, "Detail/Info"};
  // Filled once and reordered by Init. A page is a slice of it, so after a change the page has to
  // be shown again.
  std::vector<int> m_trapIDs;
  ChildViews<TrapCard2> m_currentView{this};
  ChildViews<> m_trapDetailView{this};
};

}  // namespace game
