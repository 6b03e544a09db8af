#include "engine/interface/pointer_trigger.h"

namespace Engine {

void PointerTrigger::Clear() {
  for (auto& event : _events) event.Clear();
}

bool PointerTrigger::WantsDrag() const {
  return Has(PointerEventKind::PotentialDrag) || Has(PointerEventKind::BeginDrag) ||
         Has(PointerEventKind::Drag) || Has(PointerEventKind::EndDrag);
}

}  // namespace Engine
