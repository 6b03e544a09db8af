#include "fx/effects/generic_vfx_component.h"

#include "base/values/text.h"

namespace Zal {

void GenericVfxFromAnimComponent::Initialize(SceneObject& root, const Ptr<VfxDataList>& list, UnitSize size,
                                             bool isTiny) {
  _root = root;
  _list = list;
  _size = size;
  _isTiny = isTiny;
}

void GenericVfxFromAnimComponent::TriggerVfx(std::string_view names) {
  if (!VfxEnabled || !_root || !_list) return;
  for (const std::string& name : Orvex::Split(names, ',')) {
    const auto vfx = Vfx::Show(_list->Find(name), {.Root = *_root, .Size = _size, .IsTiny = _isTiny},
                               Vfx::Lasts::ItsAnimation);
    if (vfx) _playing.push_back(vfx);
  }
}

void GenericVfxFromAnimComponent::OnFrame() {
  for (const auto& vfx : _playing) vfx->Update();
  std::erase_if(_playing, [](const auto& vfx) { return vfx->IsOver(); });
}

void GenericVfxFromAnimComponent::OnDisabled() {
  for (const auto& vfx : std::exchange(_playing, {})) vfx->Remove();
}

}  // namespace Zal
