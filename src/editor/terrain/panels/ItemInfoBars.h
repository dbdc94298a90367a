// The bars of the item tools. Without an item, "place" makes a new one; with one, it ends the changes to it.
#pragma once

#include <memory>
#include <vector>

#include "levelmap/files/TileData.h"

namespace game {

class ItemInfoBar : public Component {
 public:
  using Record = std::shared_ptr<AdditionalItemDataBase>;
  Delegate<void(Record)> OnPlace, OnRemove;

  // The item to change, or none.
  virtual void Bind(Record item);
  // The items of the cell that was clicked.
  virtual void Fill(const std::vector<Record>& items) { Bind(items.empty() ? nullptr : items[0]); }
  // One that has just been placed.
  virtual void Append(Record item) { Bind(std::move(item)); }
  void OnCreate() override;

 protected:
  // None when what is chosen won't do.
  virtual Record MakeRecord() const = 0;
  virtual void Remove();
  // Lets the bar's button "Kind/Button" open that picker.
  void OfferPicker(const char* path, int& choice);

  Record m_item;

 private:
  void Rotate() const;
  void Place();
};

class SpawnToolInfoBar : public ItemInfoBar {
 public:
  int m_typeID = 0;
  FIELDS(SpawnToolInfoBar, m_typeID)

 private:
  Record MakeRecord() const override;
};

class TerminalToolInfoBar : public ItemInfoBar {
 public:
  void OnCreate() override;

 private:
  Record MakeRecord() const override;
  int m_typeID = 0;
};

// A cell may have several traps: each gets a tag, and is changed when that is clicked.
class SceneTrapToolInfoBar : public ItemInfoBar {
 public:
  Color m_selectedColor;
  FIELDS(SceneTrapToolInfoBar, m_selectedColor)

  void Bind(Record item) override;
  void Fill(const std::vector<Record>& items) override;
  void Append(Record item) override;
  void OnCreate() override;

 private:
  struct Tag {
    Record item;
    Ref<SceneObject> view;
  };
  Record MakeRecord() const override;
  void Remove() override;
  SceneTrapItemData* Trap() const { return static_cast<SceneTrapItemData*>(m_item.get()); }

  std::vector<Tag> m_tags;
  int m_trapID = 0;
};

}  // namespace game
