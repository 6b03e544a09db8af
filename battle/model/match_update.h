// What happened in a match, as the game server tells it, one step after the other. An update arrives as a map that
// names its kind, is read by MatchUpdateFactory or as a field of a message, and raises its event when all before
// it have; the playback shows it at its frame.
//
// The kinds are in match_updates.h, match_phase_changed.h and match_ended.h.
#pragma once
#include "battle/model/match_update_parameters.h"
#include "battle/model/record.h"

namespace Zal {

class MatchUpdate : public Engine::Object {
 public:
  // Of an update that stands outside the order, and always runs.
  static constexpr int64_t OUT_OF_ORDER = -1;

  void Describe(Fields& fields) override;
  // None for a kind that isn't known.
  static Ptr<MatchUpdate> FromMap(const GameServerMap& map);
  virtual void Read(const GameServerMap& map);
  virtual void Execute() = 0;

  int64_t AccountId = 0;    // to whom it was sent last, if it stands in the order
  int32_t FrameNumber = 0;  // when it happened
  int64_t UpdateID = 0;     // counts up from 1 within the match
  int64_t BattleTimer = 0;  // how long the phase still lasts, in milliseconds
  std::string UpdateType;

  // Where it comes in the order.
  bool operator<(const MatchUpdate& other) const { return UpdateID < other.UpdateID; }

 protected:
  explicit MatchUpdate(std::string_view type) : UpdateType(type) {}
  // A bag with the account and the frame. Updates about a player name his account.
  Ptr<Parameters> BuildBasicParameters() const { return BuildParametersOf(AccountId); }
  Ptr<Parameters> BuildParametersOf(int64_t accountId) const;
};

class MatchUpdateFactory {
 public:
  static Ptr<MatchUpdate> ParseServerMap(const Ptr<GameServerMap>& map);
  // In their order; without those that aren't known.
  static std::vector<Ptr<MatchUpdate>> ParseNetworkArray(const std::vector<Ptr<GameServerMap>>& maps);
  static void Sort(std::vector<Ptr<MatchUpdate>>& updates);
};

}  // namespace Zal
