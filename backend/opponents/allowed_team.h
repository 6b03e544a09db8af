// Whom a player brings against the computer, as his request to make the match says.
#pragma once
#include "backend/framework/account.h"
#include "commands/battle/match_messages.h"
#include "commands/creatures/creature.h"
#include "commands/creatures/team_places.h"
#include "data/records/battles/pve_battle_data.h"

namespace Backend {

Zal::TeamPlaces ChosenPlaces(const Zal::CreateMatch_Request& request);
// The creatures that he has chosen, as the battle's rules let them fight, and those that stand among them in any case. Refuses
// a team that may not fight there.
std::vector<Engine::Ptr<Zal::Creature>> AllowedTeam(Account& player, const Zal::CreateMatch_Request& request,
                                                    const Zal::IPveBattleData& battle);

}  // namespace Backend
