// Lists the parameters of a tile as fields. What is typed takes effect at once.
#pragma once

#include <memory>
#include <string>

#include "levelmap/files/TileData.h"

namespace game {

class TileDataInput : public Component {
 public:
  void SetTileData(std::shared_ptr<ATileDataBase> data);

 private:
  void AddField(Transform& list, const std::string& name, ATileDataBase::Value value);
  void OnText(const std::string& name, bool isWhole, const std::string& text) const;

  std::shared_ptr<ATileDataBase> m_data;
};

}  // namespace game
