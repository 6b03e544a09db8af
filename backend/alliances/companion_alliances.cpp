/*
 * Lets the computer's players found their own alliances, answer requests and invitations, and join
 * alliances that players lead. LetCompanionsAct begins it: it schedules a visit to one alliance,
 * and ActAfter does everything in that visit and schedules the next one as long as somebody comes.
 * What is under way is kept in Attention, so that repeated calls don't pile up visits or timers.
 * Timers take the alliance's id and look it up again, because alliances are there only until the
 * command ends.
 */
#include "backend/alliances/companion_alliances.h"

#include <algorithm>
#include <map>
#include <set>

#include "backend/alliances/requests.h"
#include "backend/companions/companions.h"

namespace Backend {

using OrvexNet::GuildType;

namespace {

constexpr double PAUSE = 5, NEXT_COMES_AFTER = 60, LEAD_FOR = 300;  // seconds
constexpr int64_t MOST_IN_ONE = 3;

struct CompanionsAlliance {
  const char *Name, *Description, *GermanDescription;
  int64_t Icon;
  const char* Country;
  GuildType Type;
  std::vector<int64_t> Members;  // by their numbers, the leader first
};

// Members are numbers from 0, to which FIRST_COMPANION is added for the account. The names also
// serve to recognise these alliances later, see IsTheirs.
const std::vector<CompanionsAlliance>& Theirs() {
  static const std::vector<CompanionsAlliance> ALL = {
      {"Fern Keepers",
       "We share what we find, and everybody is welcome.",
       "Wir teilen, was wir finden, und jeder ist willkommen.",
       0x000201030001,
       "CAN",
       GuildType::Open,
       {0, 2, 3}},
      {"Night Watch",
       "For those who are out after dark. Ask, and we will see.",
       "Wenn es dunkel wird, ziehen wir los. Frag einfach an.",
       0x010302000203,
       "GBR",
       GuildType::Closed,
       {1, 4}}};
  return ALL;
}

// The name has to be decided before anything else happens: while it is pending it isn't in
// Name.Text, by which IsTheirs knows the alliance. The leader is a member by founding it, so the
// others begin at 1.
void Found(World& world, const CompanionsAlliance& what, const std::string& language) {
  Companion leader(world, what.Members[0]);
  Alliance& alliance = FoundAlliance(
      leader.Player(), {what.Name, language.starts_with("de") ? what.GermanDescription : what.Description,
                        what.Icon, what.Country, what.Type});
  while (alliance.Name.State == ModeratedText::Status::Pending) LookAtTexts(world, alliance, true);
  for (size_t i = 1; i < what.Members.size(); i++) {
    const Companion member(world, what.Members[i]);
    JoinAlliance(member.Player(), alliance, member.Player().Id);
  }
}

// Which alliances they look after in a moment, which they lead for somebody else, and when the next one may come into one.
struct Attention {
  std::set<int64_t> Alliances, Led;
  // By alliance, in milliseconds of the world's clock.
  std::map<int64_t, int64_t> NextFrom;
};

// Only where one of them leads, as it is the leader who admits. The loop goes over a copy, so that
// Admit may change the alliance's requests meanwhile.
void AnswerRequests(World& world, Alliance& alliance) {
  if (!IsCompanion(alliance.Leader())) return;
  Account leader(world, alliance.Leader());
  for (const AccountSince& request : std::vector(alliance.Requests)) Admit(leader, alliance, request.Account);
}

// The copy is needed here, too: the stored invitations are erased within the loop, all those to
// this alliance at once, whoever sent them.
void AnswerInvitations(const Companion& companion, const Alliance& alliance) {
  Account& player = companion.Player();
  for (const auto& invitation : std::vector(TiesOf(player).Invitations)) {
    if (invitation.Alliance == alliance.Id && AcceptInvitation(player, alliance.Id, invitation.Sender))
      std::erase_if(TiesOf(player).Invitations, [&](const auto& one) { return one.Alliance == alliance.Id; });
  }
}

bool IsTheirs(const Alliance& alliance) {
  return std::ranges::any_of(Theirs(), [&](const auto& theirs) { return theirs.Name == alliance.Name.Text; });
}

bool AreAmongThemselves(const Alliance& alliance) {
  return std::ranges::all_of(alliance.Members, &IsCompanion, &AllianceMember::Account);
}

// Otherwise whoever has left a player's alliance to them would stay alone in the next one.
void EndDeserted(World& world) {
  for (int64_t number = 0; number < COMPANION_COUNT; number++) {
    Alliance* const alliance = AllianceOf(world, FIRST_COMPANION + number);
    if (!alliance || IsTheirs(*alliance) || !AreAmongThemselves(*alliance)) continue;
    Account leader(world, alliance->Leader());
    EndAlliance(leader, *alliance);
  }
}

// A player who has handed his alliance to one of them, and stays, may not have known whom he chose.
bool LeadsForOthers(const Alliance& alliance) {
  // All three must hold: one of them leads, it isn't an alliance they founded, and at least one
  // player is still a member.
  return IsCompanion(alliance.Leader()) && !IsTheirs(alliance) && !AreAmongThemselves(alliance);
}

// To the highest of those who are there by then.
void HandBackLater(World& world, const Alliance& alliance) {
  // The insertion comes last, so that only an alliance they lead for others is noted, and only one
  // timer at a time waits for it, however often it is visited.
  if (!LeadsForOthers(alliance) || !world.Live<Attention>().Led.insert(alliance.Id).second) return;
  world.Clock.After(Orvex::TimeSpan::FromSeconds(LEAD_FOR), [&world, id = alliance.Id] {
    world.Live<Attention>().Led.erase(id);
    Alliance* const led = FindAlliance(world, id);
    // Within the five minutes the leader may have changed or the players may have left. This also
    // makes sure that there is a player to choose below, as min_element must not get an empty
    // list.
    if (!led || !LeadsForOthers(*led)) return;
    std::vector<int64_t> players;
    for (const AllianceMember& member : led->Members)
      if (!IsCompanion(member.Account)) players.push_back(member.Account);
    // The lowest HierarchyOrder is the highest role. Among equals min_element takes the first, who
    // is the one who has been there longest, as Members are in the order of coming.
    const auto rank = [led](int64_t account) { return led->RoleOf(account).HierarchyOrder; };
    Account leader(world, led->Leader());
    ChangeLeader(leader, *led, *std::ranges::min_element(players, {}, rank));
  });
}

// Somebody who is in none comes, or asks. Answers whether he got in, or could ask.
bool Come(World& world, const Alliance& alliance) {
  const auto isTheirs = [](const AllianceMember& member) { return IsCompanion(member.Account); };
  // Theirs are left as they are, and a player's gets no more than three of them.
  if (IsCompanion(alliance.Leader()) || std::ranges::count_if(alliance.Members, isTheirs) >= MOST_IN_ONE)
    return false;
  for (int64_t number = 0; number < COMPANION_COUNT; number++) {
    const Companion companion(world, number);
    Account& player = companion.Player();
    // One who already waits for an answer somewhere is passed over, so that he doesn't ask several
    // alliances at once.
    const bool isTaken = AllianceOf(player) || !player.Get<AllianceTies>().Asked.empty();
    if (isTaken || IsKeptAway(world, alliance, player.Id)) continue;
    // Only the first who is free tries, and the loop ends with him whether or not it works. Both
    // calls answer something when they fail, hence the negation.
    return alliance.Type == GuildType::Open ? !EnterAlliance(player, alliance.Id)
                                            : !AskForAdmission(player, alliance.Id);
  }
  return false;
}

void ActAfter(World& world, int64_t id, double seconds) {
  world.Clock.After(Orvex::TimeSpan::FromSeconds(seconds), [&world, id] {
    Attention& attention = world.Live<Attention>();
    // Taken out first, so that a call of LetCompanionsAct from now on can schedule another visit.
    attention.Alliances.erase(id);
    Alliance* const alliance = FindAlliance(world, id);
    if (!alliance) return void(attention.NextFrom.erase(id));
    AnswerRequests(world, *alliance);
    HandBackLater(world, *alliance);
    // Comes before Come, as it frees companions who may then join here. It can't end the alliance
    // at hand: its leader is a player, so they aren't among themselves.
    if (!IsCompanion(alliance->Leader())) EndDeserted(world);
    for (int64_t number = 0; number < COMPANION_COUNT; number++)
      AnswerInvitations(Companion(world, number), *alliance);
    // 0 for an alliance not visited before, so the first may come at once. The time is checked
    // before Come, which would already let somebody in.
    int64_t& nextFrom = attention.NextFrom[id];
    if (world.Clock.Time() < nextFrom || !Come(world, *alliance)) return;
    nextFrom = world.Clock.Time() + int64_t(NEXT_COMES_AFTER * 1000);
    // Isn't noted in Alliances, so another visit may fall in between; NextFrom still keeps the
    // minute between two arrivals. If nothing stands in the way, they come 5, 65 and 125 seconds
    // after the call, and the visit at 185 finds three and schedules no more.
    ActAfter(world, id, NEXT_COMES_AFTER);
  });
}

}  // namespace

void FoundCompanionAlliances(World& world, const std::string& language) {
  for (const CompanionsAlliance& what : Theirs()) {
    const auto is = [&](int64_t number) { return AllianceOf(world, FIRST_COMPANION + number); };
    // Not founded again while any of its members is in another alliance: if number 2 has joined a
    // player's, Fern Keepers has to wait.
    if (!FindAllianceByName(world, what.Name) && std::ranges::none_of(what.Members, is))
      Found(world, what, language);
  }
}

void LetCompanionsAct(World& world, int64_t alliance) {
  FoundCompanionAlliances(world);
  // Several calls within the five seconds lead to one visit.
  if (world.Live<Attention>().Alliances.insert(alliance).second) ActAfter(world, alliance, PAUSE);
}

}  // namespace Backend
