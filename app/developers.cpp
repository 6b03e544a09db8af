// Only the developers' client has this file, and the menus in devtools/menus.
#include "core/developers/debug_options.h"

namespace Zal {

const DeveloperMode DEVELOPERS;

}  // namespace Zal
