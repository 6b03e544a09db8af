// What the commands have in common that make creatures, and make them stronger: what their answers bring.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/creatures/creature_deck.h"
#include "commands/framework/messages.h"
#include "commands/player/experience_gained.h"

namespace Zal {

class CreatureProgress_Response : public Command_Response_Results, public ExperienceGained {
 public:
  void Describe(Fields& fields) override;

  std::vector<TypeAmount> ModifiedResources;
  std::vector<Ptr<Creature>> Creatures;  // the changed one first
  std::vector<Ptr<CreatureDeck>> Decks;
};

// The sheet keeps the player's input locked until it hears of the command's end. So that it hears of every one: the
// answer, or one that says that the command failed.
template <class Response>
Ptr<Response> AnswerOrFailure(const Ptr<Response>& response) {
  const bool isRefusal = response && response->Ok && response->Result != CommandResults::OK;
  if (isRefusal || HasSucceeded(response)) return response;
  const auto failure = New<Response>();
  failure->Result = CommandResults::FAILED;
  return failure;
}

}  // namespace Zal
