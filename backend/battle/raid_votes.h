// The players of a raid vote: during the battle on giving up, and after a defeat on fighting again. Who doesn't vote in time
// is against it. Votes are named by the battle's loop.
#pragma once
#include "backend/battle/raid.h"
#include "commands/map/votes.h"

namespace Backend {

class RaidVotes {
 public:
  static constexpr int64_t SHORT_ABSENCE = 10'000;  // milliseconds: it costs nobody his vote

  // Throws Refused when he can't vote now. The first one who wants to give up begins the vote on it.
  Engine::Ptr<Zal::VoteData> Vote(Account& player, const std::string& loopId, bool isFor);
  // None while there is no vote.
  Engine::Ptr<Zal::VoteData> Find(const std::string& loopId) const;
  // The battle is lost. Answers until when its players can say that they want to fight again.
  int64_t AskForRetry(World& world, const Match& match);
  // Nobody waits for the vote of who has gone. He may still vote when he is back.
  void GoOnWithout(World& world, int64_t account);

 private:
  struct Poll {
    enum class About { GivingUp, Retry } Is;
    std::vector<int64_t> People;  // who may vote
    int64_t End = 0;
    int64_t Leader = 0;                // who began the vote, or the owner of the lobby
    std::vector<int64_t> Voters = {};  // for whose votes the others wait
    std::map<int64_t, bool> Votes = {};
    std::vector<int64_t> Computers = {};  // who fight again with anybody; nobody waits for them
    std::string RaidGuid = {};
    std::optional<Zal::OrvLatLng> BossPlace = {};
    bool IsAccepted = false;
  };
  using Polls = std::map<std::string, Poll>;

  Poll& Begin(Account& player, const std::string& loopId);
  Poll& Open(World& world, const std::string& loopId, Poll poll);
  // A majority for giving up ends the battle. Otherwise the vote closes when all have voted.
  void CloseIfDecided(World& world, const std::string& loopId);
  void Close(World& world, const std::string& loopId);
  static void GatherAgain(World& world, const Poll& poll);
  static Engine::Ptr<Zal::VoteData> Describe(const Poll& poll);
  static void Tell(World& world, const std::string& loopId, const Poll& poll, int64_t except = 0);
  // Who has said nothing is against it. Without this, the others would wait for him.
  static void TellEnd(World& world, const std::string& loopId, Poll& poll);

  Polls _polls;
  std::map<int64_t, int64_t> _mayBeginAgain;  // when, by account
};

inline RaidVotes& RaidVotesOf(World& world) { return world.Live<RaidVotes>(); }

}  // namespace Backend
