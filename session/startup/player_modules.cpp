#include "session/startup/player_modules.h"

#include "commands/lab/creature_lists.h"
#include "commands/lab/decks.h"
#include "commands/lab/get_player_status.h"
#include "events/collection_events.h"
#include "events/command_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/startup/start_module.h"

namespace Zal {

void ResourcesBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE7");
  DoneOn(EventDelegate::ResourcesRetrieved);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_RESOURCES);
}

auto SavesBootstrapModule::GetDependencies() const -> Modules { return {typeid(StartBootstrapModule)}; }

template <class Response>
void SavesBootstrapModule::Fetch(const char* commandId, Engine::Event<const Ptr<Response>&>& event) {
  _commands.push_back(commandId);
  _awaited++;
  // An event may come again for other reasons.
  const auto isAnswered = std::make_shared<bool>(false);
  _listeners.Add(event, [=, this](const Ptr<Response>& response) {
    if (std::exchange(*isAnswered, true)) return;
    Attempt([&] {
      if (!response || !response->Ok) throw Engine::InvalidOperation(commandId);
      if (--_awaited == 0) Done();
    });
  });
}

void SavesBootstrapModule::OnEnter() {
  PlayerSave::Instance().Reset();
  Fetch(CommandIds::GET_CREATURE_LIST, EventDelegate::CreatureListRetrieved);
  Fetch(CommandIds::GET_DECK_LIST, EventDelegate::DeckListRetrieved);
  Fetch(CommandIds::GET_PLAYER_STATUS, EventDelegate::PlayerStatusRetrieved);
  Fetch(CommandIds::GET_DISCOVERED, EventDelegate::DiscoveredRetrieved);
  // All at once, when all are awaited.
  for (const char* command : std::exchange(_commands, {})) EventDelegate::OnExecuteDefaultCommand(command);
}

}  // namespace Zal
