#pragma once

#include "shop/sections/ShopItemBase.h"
#include "ui/ChildViews.h"

namespace game {

class PackTrapItem;
struct TrapLabSellPackConfig;
namespace UIEvent {
struct OnTrapLabPackItemClick;
}

// A card that shows a pack with its traps. A tap on one of them tells about that trap in place of the pack.
class TrapPackCard : public ShopSection {
 public:
  int packID = 0;
  const TrapLabSellPackConfig* PackInfo = nullptr;  // none when the table lacks it

  void SetSelect(const UIEvent::OnTrapLabPackItemClick& click);
  // Of the trap at that place in the pack; -1: of the pack.
  void SetDesc(int trapIndex);
  void Clear() override;

 protected:
  void ShowPack(int id);
  // The card without a trap chosen.
  void Describe(std::string name, std::string info);
  void SetBackground(const std::string& sprite);
  void Deselect();

  Widget<Button> m_card{this, "Bg"};

 private:
  Widget<Image> m_background{this, "Bg/Picture"}, m_typeIcon{this, "Bg/Type/Image"};
  Widget<Text> m_name{this, "Bg/Name"}, m_trapName{this, "Bg/TrapName"}, m_info{this, "Bg/Info"};
  Widget<Text> m_typeText{this, "Bg/Type/Text"};
  Widget<SceneObject> m_type{this, "Bg/Type"};
  Widget<Transform> m_ItemRoots{this, "Bg/PackItems"};
  ChildViews<PackTrapItem> m_trapItems{this};
  int selectTrapIndex = -1;
};

}  // namespace game
