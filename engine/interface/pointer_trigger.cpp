#include "engine/interface/pointer_trigger.h"

namespace Engine {

bool PointerTrigger::WantsDrag() const {
  return Has(PointerEventKind::PotentialDrag) || Has(PointerEventKind::BeginDrag) ||
         Has(PointerEventKind::Drag) || Has(PointerEventKind::EndDrag);
}

}  // namespace Engine
