#include "engine/core/listeners.h"

#include <utility>

namespace Engine {

Listeners::~Listeners() { Clear(); }

void Listeners::Keep(AnyEvent& event, const AnyHandler& handler) {
  _latest.reset(new Subscription{&event, event.Life(), handler, AreBrief, std::move(_latest)});
}

void Listeners::Clear() {
  while (_latest) {
    const std::unique_ptr<Subscription> last = std::move(_latest);
    _latest = std::move(last->Earlier);
    if (!last->EventLife.expired()) last->Event->Remove(last->Handler);
  }
}

void Listeners::ClearBrief() {
  Listeners ended;  // what a handler held may end others of these when it is freed
  auto* end = &ended._latest;
  for (auto* place = &_latest; *place;) {
    if (!(*place)->IsBrief) {
      place = &(*place)->Earlier;
      continue;
    }
    *end = std::move(*place);
    *place = std::move((*end)->Earlier);
    end = &(*end)->Earlier;
  }
}

}  // namespace Engine
