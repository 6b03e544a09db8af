// Effects on a creature outside battles: whoever plays its animations asks for them by their names in a list.
//
//   effects.Initialize(creature, list, Unit::Size::Medium);
//   effects.TriggerVfx("Hearts,Dust");
#pragma once
#include "fx/effects/vfx.h"

namespace Zal {

class GenericVfxFromAnimComponent : public Engine::Component {
 public:
  void Initialize(SceneObject& root, const Ptr<VfxDataList>& list, Unit::Size size, bool isTiny = false);

  bool VfxEnabled = true;
  void TriggerVfx(std::string_view names);

 private:
  void OnFrame() override;
  void OnDisabled() override;

  Ref<SceneObject> _root;
  Ptr<VfxDataList> _list;
  Unit::Size _size = Unit::Size::Medium;
  bool _isTiny = false;
  std::vector<Ptr<Vfx>> _playing;
};

}  // namespace Zal
