/*
 * Ties the server's reload order to its id and obeys by calling ReloadGame, without reading the
 * event.
 */
#include "commands/session/force_reload.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcServerMessage<ForceReload_Response> FORCE_RELOAD(CommandIds::FORCE_RELOAD);
}

void ForceReload_Dispatcher::CommandCallBack(const Ptr<ForceReload_Response>&) { Services().ReloadGame(); }

}  // namespace Zal
