// Raids: the members of a lobby together against a boss with several rounds and its helpers. They may agree to give up,
// and after a defeat to try again.
//
//   StartRaid(world, lobby.RaidGuid, lobby.Owner, {{ann, annsCreature}, {HELPER, hisCreature, RaidMember::Kind::Computer}});
#pragma once
#include "backend/battle/matches.h"
#include "data/forward.h"

namespace Backend {

struct RaidMember {
  enum class Kind { Person, Computer };  // nobody waits for a computer's answer, whatever its account

  int64_t Account = 0;
  Engine::Ptr<Zal::Creature> Creature;  // the one that he brings, as he owns it
  Kind Is = Kind::Person;
};

// His level allows it.
bool IsRaidOpenTo(Account& player, const std::string& raidGuid);
// The schedule, or a running event instead of it, has it on the day that it is at the place. Without a place, any that it is
// somewhere on earth will do.
bool IsRaidOfToday(World& world, const std::string& raidGuid,
                   const std::optional<Zal::OrvLatLng>& place = std::nullopt);

// The members are invited to the battle as to any other ("j.smjr"), and sit in this order. Throws Refused for a raid that
// doesn't exist, for a creature that its rules keep out, and when somebody is in another battle. The victory counts for the day
// that it is at the owner's place.
std::shared_ptr<Match> StartRaid(World& world, const std::string& raidGuid, int64_t owner,
                                 const std::vector<RaidMember>& members,
                                 const std::optional<Zal::OrvLatLng>& ownerPlace = std::nullopt,
                                 const std::optional<Zal::OrvLatLng>& bossPlace = std::nullopt);

// The same without its beginning. Nobody is asked whether he is in another battle.
MatchSetup PrepareRaid(const std::string& raidGuid, int64_t owner, const std::vector<RaidMember>& members);

// A deed (backend/framework/deeds.h): after a defeat, these want to fight again, and wait for their lobby. Told of the
// first one, who is its owner if he is among them.
struct RaidRetried {
  std::string RaidGuid;
  std::vector<int64_t> Members;
  std::optional<Zal::OrvLatLng> BossPlace;
};

}  // namespace Backend
