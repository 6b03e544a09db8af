#include "battle/commands/choice_numbers.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Zal {

ChoiceNumbers& ChoiceNumbers::Current() { return Engine::World::Current().Get<ChoiceNumbers>(); }

uint32_t ChoiceNumbers::Take(int64_t account) {
  Count& count = _accounts[account];
  return count.Taken = count.Next;
}

// The server may have told meanwhile that it awaits the next one.
void ChoiceNumbers::Accept(int64_t account) {
  Count& count = _accounts[account];
  count.Next = std::max(count.Next, count.Taken + 1);
  count.Lost.reset();
}

void ChoiceNumbers::Lose(int64_t account) {
  Count& count = _accounts[account];
  count.Lost = count.Taken;
}

// When it still awaits the lost one, that one never came.
void ChoiceNumbers::Synchronise(int64_t account, uint32_t next) {
  Count& count = _accounts[account];
  count.Next = next;
  if (count.Lost && next <= *count.Lost) count.Lost.reset();
}

bool ChoiceNumbers::IsInDoubt(int64_t account) const {
  const auto count = _accounts.find(account);
  return count != _accounts.end() && count->second.Lost == count->second.Taken;
}

}  // namespace Zal
