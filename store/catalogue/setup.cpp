#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "session/start_up/bootstrap_modules.h"
#include "store/catalogue/store_bootstrap_module.h"
#include "store/catalogue/store_manager.h"

namespace Zal {

const Setup STORE_CATALOGUE([](Engine::World& world) {
  DefineManager<StoreManager>(world);
  DefineStartUpModule<StoreBootstrapModule>(world);
});

}  // namespace Zal
