// What the loading screen shows while the game starts.
#pragma once

#include "startup/ALoadingItem.h"

namespace game {

// The tables of the designers.
class LoadCfg : public ALoadingItem {
 public:
  std::string Tips() const override { return "初始化配置"; }

 protected:
  Routine LoadImpl() override;
};

class InitDataCollector : public ALoadingItem {
 public:
  std::string Tips() const override { return "初始化数据"; }

 protected:
  Routine LoadImpl() override;
};

class InitLeaderboard : public ALoadingItem {
 public:
  std::string Tips() const override { return "加载排行榜"; }

 protected:
  Routine LoadImpl() override;
};

// The managers that live for the whole run.
class LoadOthers : public ALoadingItem {
 public:
  std::string Tips() const override { return "初始化资源"; }

 protected:
  Routine LoadImpl() override;
};

// The maps, for the editor.
class LoadEditorResource : public ALoadingItem {
 public:
  std::string Tips() const override { return "Loading Editor Resources"; }

 protected:
  Routine LoadImpl() override;
};

}  // namespace game
