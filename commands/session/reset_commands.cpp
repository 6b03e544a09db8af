#include "commands/session/reset_commands.h"

namespace Zal {

namespace {
const SfcCommand<ResetSave> RESET_SAVE("j.d.rs", {.Critical = CriticalLevel::Low});
}

void ResetSave::Describe(Fields& fields) { SfcRequestFor::Describe(fields); }

}  // namespace Zal
