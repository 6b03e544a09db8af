// The phases of a match, in the order of a turn.
#pragma once
#include "battle/forward.h"
#include "net/protocol/self_travelling.h"

namespace Zal {

enum class MatchPhase : int32_t {
  Unknown,
  StartMatch,
  Intro,
  PreActionChoice,
  PreTurnEffects,
  ActionChoice,
  ActionResolution,
  ReplacementChoice,
  MatchEnd,
  RoundChange  // of a boss; comes before ReplacementChoice
};

// As the game server names them, such as "ac". A text that it doesn't use is Unknown, whose own text is empty.
MatchPhase MatchPhaseStringToEnum(std::string_view text);
std::string_view TextOf(MatchPhase phase);
// For logs.
std::string_view NameOf(MatchPhase phase);

struct MatchPhaseType final : Engine::ValueTypeOf<MatchPhase, OrvexNet::SelfTravellingType> {
  void Read(void* field, const OrvexNet::SessionValue& received) const override {
    Of(field) = MatchPhaseStringToEnum(received.ToText());
  }
  OrvexNet::SessionValue Write(const void* field) const override { return TextOf(Of(field)); }
};

}  // namespace Zal

template <>
struct Engine::ValueTypeFor<Zal::MatchPhase> {
  static constexpr Zal::MatchPhaseType TYPE{};
};
