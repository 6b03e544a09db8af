// Commands by which developers change their players at will. In players' clients nobody owns them.
//
//   DefineCheat<SetPlayerLevel_Request>(world, &TakeOver);   // in the setup: as DefineCommand
//   SendCheat(request);                                      // in a menu, which says when the server refuses
#pragma once
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "core/developers/debug_options.h"

namespace Zal {

// The ids of all that are defined.
struct DefinedCheats {
  std::vector<std::string> Ids;
};

template <class Request, class... TakeOver>
void DefineCheat(Engine::World& world, TakeOver... takeOver) {
  if (!DebugOptions::IsCheatEnabled()) return;
  DefineCommand<Request>(world, takeOver..., CommandOptions{.Refused = Refusal::Explained});
  world.Get<DefinedCheats>().Ids.push_back(IdOf(typeid(Request)));
}

// The open menu shows what came of a cheat; none stands for no answer.
void TellCheatResult(const std::string& commandId, const Engine::Ptr<SfcResponse>& answer);

template <class Request>
Engine::Task<Engine::Ptr<typename Request::ResponseType>> SendCheat(Request request) {
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked] { TellCheatResult(IdOf(typeid(Request)), asked.Result()); });
  return asked;
}

}  // namespace Zal
