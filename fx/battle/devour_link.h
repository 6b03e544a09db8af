// A stream from each creature that it devours life from, while the ability that does so strikes.
#pragma once
#include "fx/battle/vfx_component.h"

namespace Zal {

class VfxMetabolizeComponent : public VfxComponent {
 private:
  struct Link {
    Ptr<Zal::Vfx> Vfx;
    Ref<Unit> Target;
  };

  void Listen() override;
  void OnFrame() override;
  void OnAbility(const AbilityResult& result);
  void Draw(const Link& link) const;

  std::vector<int32_t> _targets;  // of the ability that it uses now
  std::vector<Link> _links;
};

}  // namespace Zal
