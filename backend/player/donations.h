// What a player has asked his alliance for, and has given to others. It is counted anew each day and each week.
#pragma once
#include "backend/framework/account.h"
#include "commands/gifts/donation_save.h"

namespace Backend {

// --- Deeds (backend/framework/deeds.h), with the species' GUID
struct DnaDonated {
  std::string Species;
  int64_t Amount = 1;
};
struct DnaRequested {
  std::string Species;
};

struct Donations : Zal::DonationSave {
  static constexpr const char* KIND = "donations";
  void Describe(Engine::Fields& fields) {
    fields("day", Day);
    fields("week", Week);
    fields("offset", LocalTimeOffset, Engine::Optional{});
    DonationSave::Describe(fields);
  }
  static Donations& Of(Account& player);

  int64_t Day = 0, Week = 0;  // to which the numbers belong, since 1970
  // Of his clock, in milliseconds, as he last told it: his week begins when it is Sunday for him.
  int64_t LocalTimeOffset = 0;
};

}  // namespace Backend
