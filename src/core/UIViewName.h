// The names by which views are opened, found and closed. Each constant is the text of its own name.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game::UIViewName {

// The # turns the argument into text, so VIEW_NAME(TipMask) defines a constant TipMask that points
// to "TipMask", and the two can't drift apart. The semicolon is part of the macro, so the
// definitions can follow each other with nothing in between. Each source file that includes this
// gets constants of its own, since constexpr at namespace level is local to the file: compare the
// names as text, not as pointers.
#define VIEW_NAME(name) constexpr const char* name = #name;
// Hands the whole list to ENGINE_EACH, with VIEW_NAME as what to apply to each name. Both macros
// are undefined again below the list, because macros know no namespaces and would otherwise reach
// into all code that includes this header.
#define VIEW_NAMES(...) ENGINE_EACH(VIEW_NAME, __VA_ARGS__)

// A new view needs no more than its name here. It must be a valid identifier and stand here once,
// as a second entry would define the same constant again. Changing an entry changes both the
// constant and its text, so whatever finds the view by that text must change with it; the compiler
// notices only the uses of the constant. A name must not be a macro at this point, because it
// would be replaced before it is turned into text. Names that differ only in an ending, such as
// RankListItem and RankListItem2, are separate constants. No comma follows the last name, since it
// would pass on an empty one.
VIEW_NAMES(AccountDetailPanel, AccountView, AvatarView, FlagChoiceItem, FlagView, DownloadArchiveFailView,
           DownloadArchiveView, CandyCountView, CandyRewardPack, CandyRewardPanel, AccountMatCommonView,
           AddEnergyView, ArchiveSaveTipView, BlurBackground, BuyCheckView, BuyCheckViewBreakTool,
           BuyCrystalView, BuyPropView, CandyView, CoinView, CommentBox, CommentView, CountdownTip,
           EmailItemView, EnergyView, FillPoint, FillView, GroupListView, InterstitialADView, ItemView,
           KeyboardMap, LimitPropView, MessageBox, MovieStyleView, PropView, TableItem, TableView, TipMask,
           TipsMessageView, TranslatedCoinTip, UnlockNewAchievementView, VersionView, WaitView,
           AccountInfoViewInDare, ChangePortraitsViewInDare, DareAbilityCard, DareLevelInfoPanel,
           DareOverShow, DareRankListItem, DareRankOnLevelInfo, DareScoreProgress, DareSelfRankItem,
           DareSettlementPanel, CoinRewardEffectView, InGameCoinRewardEffectView,
           InGameCoinRewardEffectViewV2, InGameGoldPackageEffectView, AchievementManualPanel, AchievementView,
           EnemyManualPanel, TrapManualPanel, NewEnemyView, ApplyPropItem_CoinIncreaseBuff,
           ApplyPropItem_CreateTrapBuff, ApplyPropItem_ExtraCardBox, ApplyPropItem_ReduceCDBuff,
           ApplyPropPanel, AVGChoiceButton, AVGChoiceButtonTipStyle, AVGDialog, AVGDialogTipStyle, BuffIcon,
           BuffInfosBar, CandyLostPanel, ComboView, DialogBox, EnemyGenerateInfoViewV2, EnemyIcon,
           EnemyIconBar, EnemyTip, FailedPanel, FinalRewardItem, GamingAdWatch, GamingNewTrapPanel,
           GamingPanel, GoldPackItem, ItemBar, LevelPassPanel, LevelTitleView, NextRoundTips, NextWave,
           NextWaveTipIcon, ReduceCDEffectView, ReplaceTrapTips, ReSelectPropPanel, RestartPanel,
           SettlementPanel_Mobile, Tips, TrapControl, TrapOperationView, TrapUpgradeInfoView, TutorialTipIcon,
           TutorialTipsBar, BuffCard, BuffSettingView, CameraToolUI, EditorMainMenu, EnemyCard,
           EnemyGenInfoView, EnemyToolUI, LevelBaseInfoView, LevelEditorPanel, RoundBuffView, TestLevelPanel,
           TileBrushToolUI, TileCard, WarningTips, ChapterPage, ChapterUnitItem, LevelViewItem, OverviewPanel,
           AutoLevelInfo, CandyProgressView, DiffCandyProgress, EnemyIconInLevelInfo, LevelInfoPanelV2,
           LevelSelectingView, LevelSelectorTag, ManualPanel, NewMedalPanel, NormalCandyProgress,
           SmashEntryView, UnlockNewChapterView, UnlockNewGameView, UnlockNewModeView,
           UnlockNormalModeTipView, LoginingView, LoginPanel, CupView, MedalView, AccountLoginView,
           ChallengeEnterView, MainMenuView, MainScenePanel, PauseMenu, QualityPanel, QuickStartView,
           SettingPanel, SupportView, NewPlayerRewardsItem, NewPlayerRewardsItemSp, NewPlayerRewardsView,
           OpeningComicsPanel, OpeningPanel, ChangeFlagAndName, ChangeNameView, ChangePortraitsView,
           ChoiceFlagView, EmailView, ExchangeGiftView, FileSaveView, GamingAdPopUp, GetBreakToolEffectView,
           GetItemSItemView, GetItemView, GetItemViewV2, NewTrapBoxView, NewTrapView, OverrideView,
           PackageUpdateView, PiggybankView, ReadEmailView, RemoveAdPopUp, TurnTableView, UnlockNewSeasonView,
           Loading, Mask, ChapterTab, RankItem, RankListItem, RankListItem2, RankListItem3, RankListItem4,
           RankOnLevelInfo, RankPanel_Mobile, SeasonCard, SelfRankInfoPanel, SelfRankItem, BuyPassView,
           CardSelectingView, RogueCardView, UpgradeCardView, AdRewardItem, AdRewardItemFirst, AdWatch,
           AdWatchFirst, BreakToolItemV2, BreakToolsPack, BreakToolsPackV2, CardPassPack, ChestDetail,
           ChestExtraItem, ChestItem, ChestPack, ChestPanelBreakTool, ChestPanelItems, CoinItemPack,
           CoinItemPackAd, CoinPack, DailyGift, DailyItem, DailyItemFree, DailyPick, DayItemPack,
           FinalRewardChestPanel, GiftTrapPack, MonthItemPack, MonthPack, MonthVIP, OpenChestPanel,
           PropItemPack, PropPack, RemoveAdPack, SalePack, ShopPanelV2, TrapPackInfo, TrapPackItemV2,
           TrapPackItemV3, TrapStrengthSourcePack, VIPSelectView, WeekItemPack, EnhanceBarItem,
           EnhanceOperationView, RuleNotice, SkillLockItem, SkillSelectInfoView, TrapCard_Lab,
           TrapEnhanceInfo, TrapEnhancePanel, TrapLabOverview, TrapModelShow, TrapSkillItemView,
           TrapSkillItemViewSmall, TrapSkillOperationView, TrapSkillResetPanel, TrapSkillSelectPanel,
           TrapStoryView, ResetEnhancePanel, TrapCard_LabNew, TrapDetailPanel, TrapEnhanceBarItem,
           TrapEnhanceBarItem2, TrapEnhanceBarItemInReset, TrapInfoInTrapLab, TrapLabOverviewNew,
           TrapLevelUpView, TrapModelShowInLab, TrapSkillResetPanelNew, PreparationView, PropInfoView,
           RoundPreparationView, TrapCard, TrapCard2, TrapInfoDetailView, TrapInfoDetailView_L, TrapInfoView,
           TrapMask, TrapPackTryUseView, TrapSelectingView, PackTrapItem, TrapBuySelectView, TrapDetailView,
           TrapLabs, TrapPackItem, TrapPackView, TrapSellItem, TrapSellPanel, TrapTypeLab, ADBgMaskView,
           DialogTipView, LongPressTipView, MaskUIView, NoClickMaskView, OperationTipView, PlaceArrow,
           Pointer, TutorialAVGPreload, TutorialI)

#undef VIEW_NAMES
#undef VIEW_NAME

}  // namespace game::UIViewName
