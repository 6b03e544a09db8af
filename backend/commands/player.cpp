// What the server knows of the player: his status, and what he holds.
#include "backend/command_table.h"

namespace Backend {

namespace {

// A new player's.
const Fields INITIAL_RESOURCES{{"1", int64_t(50)}, {"2", int64_t(1000)}};

Fields PlayerStatus(Session& session, const Fields&) {
  const Fields& state = session.Player->State;
  const Fields status{{"level", state.Get<int32_t>("level", 1)},
                      {"exp", state.Get<int64_t>("exp")},
                      {"nxexp", int64_t(100)},
                      {"title", state.Get<int32_t>("title")},
                      {"tspent", state.Get<int64_t>("spent")}};
  return {{"r", "o"}, {"playst", Engine::New<Fields>(status)}};
}

Fields Resources(Session& session, const Fields&) {
  const auto saved = session.Player->State.Get<Engine::Ptr<Fields>>("resources");
  OrvexNet::SessionList amounts;
  for (const auto& [type, amount] : saved ? *saved : INITIAL_RESOURCES) {
    const Fields resource{{"t", OrvexNet::SessionValue(type).To<int64_t>()}, {"a", amount}};
    amounts.emplace_back(Engine::New<Fields>(resource));
  }
  return {{"r", "o"}, {"res", std::move(amounts)}};
}

}  // namespace

void AddPlayerCommands(CommandTable& commands) {
  commands.Add("j.clgps", PlayerStatus);
  commands.Add("j.crg", Resources);
  commands.Add("j.csnd", [](Session&, const Fields&) -> Fields { return {{"r", "o"}}; });
}

}  // namespace Backend
