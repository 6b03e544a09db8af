// Numbers the player's choices in a match as the server does: for each account in their order. One that is refused leaves its
// number to the next.
//
// Who has given up waiting for an answer doesn't know whether the server has taken that choice. Its number goes to the next one
// all the same, and when the server knows that already, it may mean the earlier choice.
#pragma once
#include <cstdint>
#include <map>
#include <optional>

namespace Zal {

class ChoiceNumbers {
 public:
  static ChoiceNumbers& Current();

  // For the account's choice that is sent now.
  uint32_t Take(int64_t account);
  // What became of that one.
  void Accept(int64_t account);
  void Lose(int64_t account);
  // An earlier choice that was lost had the same number.
  bool IsInDoubt(int64_t account) const;
  // The server says which one it awaits.
  void Synchronise(int64_t account, uint32_t next);

 private:
  struct Count {
    uint32_t Next = 0, Taken = 0;
    std::optional<uint32_t> Lost;
  };
  std::map<int64_t, Count> _accounts;
};

}  // namespace Zal
