// What analytics know of the player beside his account and his device: his creatures, battles, resources, collectibles and
// recruits. Most of it is told when he begins to play, and parts of it when they change.
#pragma once

namespace Zal::TrackedPlayer {

void TellAtSessionStart();

void TellDeck();
void TellBoosts();
void TellCollectibles();
// How others see him.
void TellAppearance();
// Who has brought him into the game, and whom he has.
void TellRecruits();
void TellBattlePass();
void TellAllianceMissions();
// Whether he lets those who advertise know him.
void TellAdParticipation();

}  // namespace Zal::TrackedPlayer
