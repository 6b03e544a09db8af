#include "battle/match/match_controller.h"
#include "commands/battle/cheat_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/people/people_menus.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr const char* NAMES[] = {"By chance", "First side", "Second side"};

// What the server was told last, and for which battle.
struct SpeedTies {
  CheatSpeedTieMode Mode = CheatSpeedTieMode::Chance;
  std::string Battle;
};

std::string PresentBattle() {
  return MatchController::IsValid() ? MatchController::Instance().MatchLoopUUID() : "";
}

void SetMode(CheatSpeedTieMode mode) {
  Cheat_SpeedTie_Request request;
  request.LoopUUID = PresentBattle();
  request.IdSpeedTieMode = int32_t(mode);
  const auto asked = SendCheat(request);
  asked.WhenDone([asked, mode, battle = request.LoopUUID] {
    if (HasSucceeded(asked.Result())) Engine::World::Current().Get<SpeedTies>() = {mode, battle};
  });
}

}  // namespace

void ShowSpeedTiesMenu(DebugMenu& menu) {
  const SpeedTies& told = Engine::World::Current().Get<SpeedTies>();
  const std::string battle = PresentBattle();
  menu.Heading("Who acts first of equally fast ones");
  menu.Value("In this battle",
             battle.empty() ? "There is none" : NAMES[told.Battle == battle ? size_t(told.Mode) : 0]);
  std::vector<DebugEntry::Action> modes;
  for (size_t i = 0; i < std::size(NAMES); i++)
    modes.push_back({NAMES[i], [i] { SetMode(CheatSpeedTieMode(i)); }});
  menu.Buttons(std::move(modes));
}

}  // namespace Zal
