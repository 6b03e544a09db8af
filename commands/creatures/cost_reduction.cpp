/*
 * Keeps the answers of each thread as a chain: a new CostReduction covers the one before, and its
 * destructor brings that back. They must therefore end in reverse order, on the thread that made
 * them.
 */
#include "commands/creatures/cost_reduction.h"

#include <utility>

namespace Zal {

namespace {
thread_local const CostReduction* ofThisThread = nullptr;
}

CostReduction::CostReduction(Answer answer)
    : _answer(std::move(answer)), _outer(std::exchange(ofThisThread, this)) {}

CostReduction::~CostReduction() { ofThisThread = _outer; }

Ptr<CreatureCostReductionObject> CostReduction::Of(const CreatureStaticData& species) {
  // An empty answer of the thread means full price; the game's isn't asked instead.
  const Answer& answer = ofThisThread ? ofThisThread->_answer : OfGame;
  return answer ? answer(species) : nullptr;
}

}  // namespace Zal
