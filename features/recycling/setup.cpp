#include "core/setup/setup.h"

#include "events/collection_events.h"
#include "features/recycling/recycling_commands.h"
#include "session/player/start_up_saves.h"

namespace Zal {

const Setup RECYCLING([](Engine::World& world) {
  DefineCommands<RecyclingInterfaceManager>(world);
  FetchAtStartUp(world, CommandIds::GET_RECYCLING_SAVE, EventDelegate::RecyclingSaveRetrieved);
});

}  // namespace Zal
