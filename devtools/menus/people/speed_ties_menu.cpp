#include "battle/match/match_controller.h"
#include "commands/battle/cheat_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/people/people_menus.h"

namespace Zal {

namespace {

void SetMode(CheatSpeedTieMode mode) {
  Cheat_SpeedTie_Request request;
  if (MatchController::IsValid()) request.LoopUUID = MatchController::Instance().MatchLoopUUID();
  request.IdSpeedTieMode = int32_t(mode);
  SendCheat(request).Forget();
}

}  // namespace

void ShowSpeedTiesMenu(DebugMenu& menu) {
  menu.Heading("Who acts first of equally fast ones");
  menu.Buttons({{"By chance", [] { SetMode(CheatSpeedTieMode::Chance); }},
                {"First side", [] { SetMode(CheatSpeedTieMode::FirstSide); }},
                {"Second side", [] { SetMode(CheatSpeedTieMode::SecondSide); }}});
}

}  // namespace Zal
