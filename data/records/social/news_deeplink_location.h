// The places of the game to which news and gifts lead.
#pragma once
#include "data/framework/record.h"

namespace Zal {

enum class NewsDeeplinkLocation {
  BattleMenu,
  Store,
  Roster,
  Map,
  Social,
  Campaign,
  Guild,
  Achievements,
  GuildMissions,
  Inventory,
  TournamentMenu,
  AllianceChampionship,
  PlayerProfile,
  Friendslist,
  Referrals,
  BattlePass,
  Missions,
  Tour,
  ExpeditionDrone,
  IsleOfTrials
};
EnumerationNames NamesOf(NewsDeeplinkLocation);

}  // namespace Zal
