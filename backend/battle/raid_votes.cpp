#include "backend/battle/raid_votes.h"

#include <algorithm>

#include "backend/framework/last_heard.h"
#include "backend/framework/outbox.h"
#include "backend/framework/refused.h"
#include "base/values/units_of_time.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/events/event_settings.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t RESULT_SHOWN = 3000;  // milliseconds, before the battle ends

VoteConfiguration Times() {
  const auto times = DataManager::Instance().Data.VoteConfiguration.Get();
  return times ? *times : VoteConfiguration();
}

std::vector<int64_t> PeopleOf(const Match& match) {
  std::vector<int64_t> people;
  for (const MatchSetup::Seat& seat : match.Setup.Seats) {
    if (!seat.IsComputer) people.push_back(seat.Account);
  }
  return people;
}

// Whose line has just broken may be back at once.
bool MayVote(World& world, int64_t account) {
  const auto& heard = world.Live<LastHeard>().ByAccount;
  const auto last = heard.find(account);
  return world.FindSession(account) ||
         (last != heard.end() && world.Clock.Time() - last->second < RaidVotes::SHORT_ABSENCE);
}

}  // namespace

Ptr<VoteData> RaidVotes::Describe(const Poll& poll) {
  const auto vote = New<VoteData>();
  for (const auto& [account, isFor] : poll.Votes) vote->VoteList[std::to_string(account)] = isFor;
  for (const int64_t account : poll.Computers) vote->VoteList[std::to_string(account)] = true;
  vote->VoteCountNeeded = std::ssize(poll.Voters) + std::ssize(poll.Computers);
  vote->EndVoteTimestamp = poll.End;
  return vote;
}

// Each time all votes, so that the latest message is enough, for as long as somebody may look at the result.
void RaidVotes::Tell(World& world, const std::string& loopId, const Poll& poll, int64_t except) {
  const Delivery delivery{Orvex::TimeSpan::FromMinutes(2), "vote " + loopId};
  Vote_Response message;
  message.Vote = Describe(poll);
  // Who has lost his line still is in the battle that may be given up.
  for (const int64_t voter : poll.Is == Poll::About::GivingUp ? poll.People : poll.Voters) {
    const auto player = voter == except ? nullptr : world.FindAccount(voter);
    // Who is in another battle by now would read it there.
    const auto present = player ? MatchesOf(world).Find(*player) : nullptr;
    if (player && (!present || present->LoopId == loopId)) Push(*player, message, delivery);
  }
}

void RaidVotes::TellEnd(World& world, const std::string& loopId, Poll& poll) {
  if (poll.Votes.size() == poll.Voters.size()) return;
  for (const int64_t voter : poll.Voters) poll.Votes.emplace(voter, false);
  Tell(world, loopId, poll);
}

Ptr<VoteData> RaidVotes::Find(const std::string& loopId) const {
  const auto poll = _polls.find(loopId);
  return poll == _polls.end() ? nullptr : Describe(poll->second);
}

// --- Voting

RaidVotes::Poll& RaidVotes::Open(World& world, const std::string& loopId, Poll poll) {
  const int64_t end = poll.End;
  std::ranges::copy_if(poll.People, std::back_inserter(poll.Voters),
                       [&world](int64_t account) { return MayVote(world, account); });
  world.Clock.After(Orvex::TimeSpan::FromMilliseconds(end - world.Clock.Time()), [this, &world, loopId, end] {
    const auto opened = _polls.find(loopId);
    if (opened != _polls.end() && opened->second.End == end) Close(world, loopId);
  });
  return _polls[loopId] = std::move(poll);
}

RaidVotes::Poll& RaidVotes::Begin(Account& player, const std::string& loopId) {
  World& world = player.World;
  const auto match = MatchesOf(world).Find(loopId);
  if (!match || match->IsOver() || match->Setup.Mode != GameMode::Raid || !match->HasPlayer(player.Id))
    throw Refused(CommandResults::VOTE_NOT_ALLOWED);
  const int64_t now = world.Clock.Time();
  if (now < _mayBeginAgain[player.Id]) throw Refused(CommandResults::PLAYER_IN_COOLDOWN);
  const int64_t end = now + Times().VoteAbortDuration * Orvex::MS_PER_SECOND;
  return Open(world, loopId, {Poll::About::GivingUp, PeopleOf(*match), end, player.Id});
}

Ptr<VoteData> RaidVotes::Vote(Account& player, const std::string& loopId, bool isFor) {
  const auto opened = _polls.find(loopId);
  if (opened == _polls.end() && !isFor) throw Refused(CommandResults::VOTE_NOT_ALLOWED);
  Poll& poll = opened == _polls.end() ? Begin(player, loopId) : opened->second;
  if (!Engine::Contains(poll.Voters, player.Id)) {
    if (!Engine::Contains(poll.People, player.Id)) throw Refused(CommandResults::VOTE_NOT_ALLOWED);
    poll.Voters.push_back(player.Id);
  }
  if (!poll.Votes.emplace(player.Id, isFor).second) throw Refused(CommandResults::PLAYER_ALREADY_VOTED);
  Tell(player.World, loopId, poll, player.Id);
  const auto vote = Describe(poll);
  CloseIfDecided(player.World, loopId);
  return vote;
}

int64_t RaidVotes::AskForRetry(World& world, const Match& match) {
  if (const auto asked = _polls.find(match.LoopId);
      asked != _polls.end() && asked->second.Is == Poll::About::Retry)
    return asked->second.End;
  const int64_t end = world.Clock.Time() + Times().VoteRetryDuration * Orvex::MS_PER_SECOND;
  const MatchData& raid = *match.Setup.Subject;
  Poll poll{Poll::About::Retry, PeopleOf(match), end, raid.MatchOwnerId};
  poll.RaidGuid = RaidData::GetRaidDataIdFromRaidId(raid.RaidId);
  poll.BossPlace = match.Setup.Place;
  for (const MatchSetup::Seat& seat : match.Setup.Seats) {
    if (seat.IsComputer && seat.Side == 0) poll.Computers.push_back(seat.Account);
  }
  return Open(world, match.LoopId, std::move(poll)).End;
}

void RaidVotes::GoOnWithout(World& world, int64_t account) {
  std::vector<std::string> changed;
  for (auto& [loopId, poll] : _polls) {
    if (!poll.Votes.contains(account) && std::erase(poll.Voters, account) > 0) changed.push_back(loopId);
  }
  for (const std::string& loopId : changed) {
    Tell(world, loopId, _polls.at(loopId));
    CloseIfDecided(world, loopId);
  }
}

// --- What comes of it

void RaidVotes::CloseIfDecided(World& world, const std::string& loopId) {
  Poll& poll = _polls.at(loopId);
  const auto isFor = std::ranges::count_if(poll.Votes, [](const auto& vote) { return vote.second; });
  const bool isAccepted = poll.Is == Poll::About::GivingUp && isFor * 2 > std::ssize(poll.Voters);
  if (isAccepted && !std::exchange(poll.IsAccepted, true)) {
    world.Clock.After(Orvex::TimeSpan::FromMilliseconds(RESULT_SHOWN), [&world, loopId] {
      if (const auto match = MatchesOf(world).Find(loopId)) match->Surrender(0);
    });
  }
  // With nobody there, whoever comes back has his time.
  if (!isAccepted && !poll.Votes.empty() && poll.Votes.size() == poll.Voters.size()) Close(world, loopId);
}

void RaidVotes::Close(World& world, const std::string& loopId) {
  Poll poll = std::move(_polls.extract(loopId).mapped());
  if (poll.IsAccepted) return;
  TellEnd(world, loopId, poll);
  if (poll.Is == Poll::About::Retry) return GatherAgain(world, poll);
  _mayBeginAgain[poll.Leader] = world.Clock.Time() + Times().CooldownVoteStarter * Orvex::MS_PER_SECOND;
}

void RaidVotes::GatherAgain(World& world, const Poll& poll) {
  std::vector<int64_t> willing;
  for (const auto& [account, isFor] : poll.Votes) {
    const auto player = world.FindAccount(account);
    // Who has begun another battle since has changed his mind.
    if (isFor && player && !MatchesOf(world).Find(*player)) willing.push_back(account);
  }
  if (willing.empty()) return;
  const auto owner = std::ranges::find(willing, poll.Leader);
  if (owner != willing.end()) std::iter_swap(owner, willing.begin());
  const auto player = world.FindAccount(willing.front());
  player->Act([&] { player->Did(RaidRetried{poll.RaidGuid, willing, poll.BossPlace}); });
}

}  // namespace Backend
