// Effects on a creature outside battles: whoever plays its animations asks for them by their names in a list.
//
//   effects.Initialize(creature, list, UnitSize::Medium);
//   effects.TriggerVfx("SkinOff,SkinOn");
#pragma once
#include "fx/effects/vfx.h"

namespace Zal {

class GenericVfxFromAnimComponent : public Engine::Component {
 public:
  void Initialize(SceneObject& root, const Ptr<VfxDataList>& list, UnitSize size, bool isTiny = false);

  bool VfxEnabled = true;
  void TriggerVfx(std::string_view names);

 private:
  void OnFrame() override;
  void OnDisabled() override;

  Ref<SceneObject> _root;
  Ptr<VfxDataList> _list;
  UnitSize _size = UnitSize::Medium;
  bool _isTiny = false;
  std::vector<Ptr<Vfx>> _playing;
};

}  // namespace Zal
