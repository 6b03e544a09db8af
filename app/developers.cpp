// Only the developers' client has this file; all others it shares with the players' one.
#include "core/developers/debug_options.h"

namespace Zal {

const DeveloperMode DEVELOPERS;

}  // namespace Zal
