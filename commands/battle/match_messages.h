// What client and game server say to one another around a match, from its making to its end. In the order of a match:
//
//   CreateMatch            the client asks for a match; the answer names its loop, unless another player has yet to ask
//   JoinMatchRequest       pushed: the match stands, join it
//   JoinMatch              answers the whole match
//   PlayerReady            the client has loaded the battle
//   MatchUpdate            pushed: what happens (battle/model/match_update.h)
//   ActionChoice, EndActionChoice, ReplacementChoice   the player's choices
//   ReadMatchEnd           the player has seen the result
//
// MatchInProgress finds a match again that the player has lost from sight; HaveLoopInProgress does after a restart.
// Choices are numbered for each account: the server refuses one that comes out of order, and the client then asks for the
// numbers with PlayerReady.
#pragma once
#include "battle/model/match_data.h"
#include "commands/framework/messages.h"

namespace Zal {

using OrvexNet::GameServerMap;

// --- Making and joining

class CreateMatch_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string MatchLoopUUID;
  Ptr<GameServerMap> Trophies;  // by account id
  bool IsAgainstComputer = false;
};

class CreateMatch_Request : public SfcRequestFor<CreateMatch_Response> {
 public:
  void Describe(Fields& fields) override;
  Ptr<GameServerMap> Options;  // what the mode needs, by the keys of BattleInputCommandParameters
  std::string GameMode;
  std::optional<bool> IsUsingCheatDeck;         // like the next one, only sent when it is so
  std::optional<bool> IsAgainstComputer;        // the player has chosen that
  std::vector<std::vector<int64_t>> PlayerIds;  // the accounts of each side
  std::string LoopAccessToken;                  // from the matchmaking
  int64_t OnlineOptionVersion = 0;
};

class MatchCreationCanceled_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::string MatchId;  // of the loop
};

class JoinMatchRequest_Response : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::string MatchLoopUUID;
};

class JoinMatch_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<GameServerMap>> SequenceIds;  // "id" and "seq_id" of each account
  Ptr<MatchData> Match;
};

class JoinMatch_Request : public LoopRequest<JoinMatch_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string PlayerProfileName;
  std::string PlayerPictureUrl;
  int64_t PlayerGamerIcon = 0;
  int64_t PlayerTitle = 0;
  int64_t PlayerGuildId = 0;
  std::string PlayerGuildAlias;
  int64_t PlayerGuildIconId = 0;
  int64_t OnlineOptionVersion = 0;
};

class PlayerReady_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<GameServerMap>> SequenceIds;
  std::vector<Ptr<GameServerMap>> PlayerProfiles;
};
class PlayerReady_Request : public LoopRequest<PlayerReady_Response> {};

class KeepMatchAlive_Response : public Command_Response_Results {};
class KeepMatchAlive_Request : public LoopRequest<KeepMatchAlive_Response> {};

// --- What happens

class MatchUpdate_Response : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<MatchUpdate>> Updates;
};

// --- The player's choices

struct ActionChoiceCommandParameters {
  static constexpr std::string_view ACTION_SWAP = "s";    // another creature of the team comes in
  static constexpr std::string_view ACTION_SWITCH = "w";  // two creatures of a side change places
  static constexpr std::string_view ACTION_ABILITY = "a";
  static constexpr std::string_view ACTION_END_TURN = "e";
};

class ActionChoiceData : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  int64_t PlayerSeatId = 0;
  int64_t Sequence_Id = 0;
  int64_t FrameNumber = 0;
  std::string Action;
  int64_t Swap_From = 0;  // units
  int64_t Swap_To = 0;
  int64_t Ability_Id = 0;
  int64_t Ability_Unit_Id = 0;
};

class ActionChoice_Response : public Command_Response_Results {};
class ActionChoice_Request : public LoopRequest<ActionChoice_Response> {
 public:
  void Describe(Fields& fields) override;
  Ptr<ActionChoiceData> Choice;
};

class EndActionChoice_Response : public Command_Response_Results {};
class EndActionChoice_Request : public LoopRequest<EndActionChoice_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t PlayerSeatId = 0;
  int64_t Sequence_Id = 0;
  int64_t FrameNumber = 0;
};

class ReplacementChoice_Response : public Command_Response_Results {};
class ReplacementChoice_Request : public LoopRequest<ReplacementChoice_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t Sequence_Id = 0;
  int64_t FrameNumber = 0;
  int64_t UnitId = 0;
};

// The player has tapped an ability of this unit. His ActionChoice follows, and decides.
class UnitSpecialAbility_Response : public Command_Response_Results {};
class UnitSpecialAbility_Request : public LoopRequest<UnitSpecialAbility_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t UnitId = 0;
};

// --- Out of sight, and after the end

class MatchInProgress_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string MatchLoopUUID;
  Ptr<GameServerMap> MatchEndInfo;  // the last update of a match whose result wasn't read
  bool RecoveryMatchEnd = false;
};
class MatchInProgress_Request : public SfcRequestFor<MatchInProgress_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<bool> IsInFtue;  // only sent when it is so
};

class ReadMatchEnd_Response : public Command_Response_Results {};
class ReadMatchEnd_Request : public CriticalRequest<ReadMatchEnd_Response> {};

}  // namespace Zal
