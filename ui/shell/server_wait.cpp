#include "ui/shell/server_wait.h"

#include <set>

#include "engine/scene/world.h"

namespace Zal {

struct ServerWait::Waits {
  static const std::shared_ptr<Waits>& Present() {
    struct Present {
      const std::shared_ptr<Waits> All = std::make_shared<Waits>();
    };
    return Engine::World::Current().Get<Present>().All;
  }
  std::multiset<double> Begun;
};

ServerWait::ServerWait() : _waits(Waits::Present()), _begun(Engine::World::Current().Clock.UnscaledTime()) {
  _waits->Begun.insert(_begun);
}

ServerWait::~ServerWait() { _waits->Begun.erase(_waits->Begun.find(_begun)); }

std::optional<double> ServerWait::Since() {
  const std::multiset<double>& begun = Waits::Present()->Begun;
  return begun.empty() ? std::nullopt : std::optional(*begun.begin());
}

}  // namespace Zal
