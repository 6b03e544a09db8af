// The updates that set a match up, and those of its players. Each raises the event of its name.
#pragma once
#include "battle/model/match_update.h"

namespace Zal {

// Execute() checks none of these fields. Those that were never filled go out in the event as zero
// or as an empty string.
class MatchUpdate_MatchCreated : public MatchUpdate {
 public:
  MatchUpdate_MatchCreated() : MatchUpdate(MatchUpdateParameters::MATCH_CREATED) {}
  void Describe(Fields& fields) override;
  void Execute() override;
  int64_t CreationTime = 0;
  uint32_t FrameLength = 0;  // in milliseconds
  std::string MatchId;
};

class MatchUpdate_MatchStarted : public MatchUpdate {
 public:
  MatchUpdate_MatchStarted() : MatchUpdate(MatchUpdateParameters::MATCH_STARTED) {}
  void Describe(Fields& fields) override;
  void Execute() override;
  int64_t StartTime = 0;
};

// A zero guild or icon id is passed on like any other value, so it's up to the listener to tell it
// from a real one.
class MatchUpdate_PlayerConnected : public MatchUpdate {
 public:
  MatchUpdate_PlayerConnected() : MatchUpdate(MatchUpdateParameters::PLAYER_CONNECTED) {}
  void Describe(Fields& fields) override;
  void Execute() override;
  int64_t ConnectedAccountId = 0;
  std::string PlayerProfileName;
  std::string PlayerProfilePicUrl;
  int64_t PlayerIconId = 0;
  int32_t PlayerTitle = 0;
  int64_t PlayerGuildId = 0;
  std::string PlayerGuildAlias;
  int64_t PlayerGuildIconId = 0;
};

// Carries the account but none of the profile fields that came on connecting. A listener that
// wants to show the name has to get it elsewhere.
class MatchUpdate_PlayerDisconnected : public MatchUpdate {
 public:
  MatchUpdate_PlayerDisconnected() : MatchUpdate(MatchUpdateParameters::PLAYER_DISCONNECTED) {}
  void Describe(Fields& fields) override;
  void Execute() override;
  int64_t DisconnectedAccountId = 0;
};

// AccountIdReady stands beside the inherited AccountId, and Execute() builds its bag from this
// one.
class MatchUpdate_PlayerReady : public MatchUpdate {
 public:
  MatchUpdate_PlayerReady() : MatchUpdate(MatchUpdateParameters::PLAYER_READY) {}
  void Describe(Fields& fields) override;
  void Execute() override;
  int64_t AccountIdReady = 0;
};

// General code for updates must not look up a player by AccountId for this kind, since it would
// find a seat id there.
class MatchUpdate_PlayerChoseAction : public MatchUpdate {
 public:
  MatchUpdate_PlayerChoseAction() : MatchUpdate(MatchUpdateParameters::PLAYER_CHOSE_ACTION) {}
  void Describe(Fields& fields) override;
  void Execute() override;
  int64_t FromPlayerSeatId = 0;
  // The seat at which the action aims takes the place of the account.
  int64_t ToPlayerSeatId() const { return AccountId; }
  int32_t AbilityId = 0;
  std::string Action;
  // PhaseAction_UnitSpeed holds entries of the same type and sends them under the same key.
  std::vector<Ptr<SpeedValueCause>> SpeedUnits;
};

}  // namespace Zal
