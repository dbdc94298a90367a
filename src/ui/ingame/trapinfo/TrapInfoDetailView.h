// One property of a trap from level to level: "Damage 10 > 15 > 22".
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/interface/Sprite.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class TrapinfoConfigBase;
struct TrapDetailInfoData;
enum class TrapDetailType;

class TrapInfoDetailVM : public ViewModelBase {
 public:
  static constexpr int MAX_LEVEL = 4;

  TBindableObject<AI18NBO> InfoText;
  std::array<TBindableValue<std::string>, MAX_LEVEL> LevelData;  // empty for a level that it hasn't
  TBindableValue<std::shared_ptr<Sprite>> Icon;
  TBindableValue<Color> DataTextColor, TypeTextColor;
  TBindableValue<std::string> AdditionalValue;

  void UpdateInfo(const TrapDetailInfoData& detailInfo, Color textColor, std::string additionalInfo);
  void ChangeTypeTextColor(Color color) { TypeTextColor = color; }
  static std::string NameKeyOf(TrapDetailType type);
  static bool IsShare(TrapDetailType type);
  static std::string WithUnit(TrapDetailType type, const std::vector<std::string>& values);
  // What fills the places of the property's text. Shares become percents.
  static std::vector<std::string> ShowTextModifyMap(TrapDetailType type, const std::string& info);
};

struct TrapInfoDetailParams {
  int trapBaseID = 0;
  TrapDetailType type{};
  Color textColor;
  int currentLevel = 1;  // those before it are left out
  std::string additionalInfo;
  bool isTypeTextColorDifferent = false;
  Color typeTextColor;
};

class TrapInfoDetailView : public UIView<TrapInfoDetailParams> {
 public:
  // In place of the rows there are, one for each property of the trap. "look" gives their colours.
  static void OpenRows(ChildViews<>& rows, const TrapinfoConfigBase& trap, Params look, Transform* parent,
                       std::string_view viewName = "TrapInfoDetailView");

  void InitOnce() override;
  void Init() override;

 private:
  void RefreshConfigInfoData();

  Widget<TrapInfoDetailVM> trapInfoDetailVM{this, ""};
  Widget<Image> m_icon{this, "Icon/Image-InfoIcon"};
  Widget<Text> m_name{this, "Group/Text (TMP)-TrapInfoType"};
  Widget<Text> m_additional{this, "Group/Datas/Text (TMP)-Additional"};
  Widget<Text> levelTextObj[4]{{this, "Group/Datas/Text (TMP)-Level1"},
                               {this, "Group/Datas/Text (TMP)-Level2"},
                               {this, "Group/Datas/Text (TMP)-Level3"},
                               {this, "Group/Datas/Text (TMP)-Level4"}};
  Widget<Image> arrows[3]{{this, "Group/Datas/1>2"}, {this, "Group/Datas/2>3"}, {this, "Group/Datas/3>4"}};
};

}  // namespace game
