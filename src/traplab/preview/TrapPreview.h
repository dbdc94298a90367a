// What the two previews of a trap's model share: a camera of their own films it into a picture.
#pragma once

#include <memory>

#include "ui/UIView.h"

namespace game {

class TrapinfoConfigBase;

struct TrapPreviewParams {
  std::shared_ptr<const TrapinfoConfigBase> trap;
};

class TrapPreview : public UIView<TrapPreviewParams> {
 public:
  // Overrides run these too.
  void Init() override;
  void Clear() override;

  SceneObject* Model() const { return m_model; }  // none until it has been loaded

 protected:
  // The model comes later, and only while this is still the latest load.
  void Load(Transform& mount);
  virtual void OnLoaded(SceneObject& model) = 0;

  // Where it stands, its turn in degrees and its scale, as a table's row gives them.
  struct Pose {
    Vec3 position;
    float turn = 0, scale = 1;
  };
  static Pose PoseOf(const std::vector<float>& values);

 private:
  void RemoveModel();

  Widget<Camera> m_camera{this, "ModelRoot/Camera"};
  Widget<RawImage> m_picture{this, "Picture"};
  Ref<SceneObject> m_model;
  int m_loadNumber = 0;
};

}  // namespace game
