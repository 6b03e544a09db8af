// What operators say while the server runs, in online options (tools/options, docs/backend.md): who may not play, and what the
// status service answers. Belongs to the server's thread.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "backend/framework/forward.h"
#include "base/values/time.h"
#include "data/manager/option_data.h"
#include "engine/fields/fields.h"

namespace Backend {

struct OnlineOption;

// Of one account. Without an end, it holds for good.
struct Ban {
  static constexpr const char* OPTION = Zal::OptionData::BAN;
  void Describe(Engine::Fields& fields);
  std::optional<Orvex::DateTime> Until;
  std::string Reason;

  // None for who may play.
  static std::optional<Ban> Of(const World& world, int64_t account);
  // Ends the sessions of those who play nevertheless.
  static void SendAway(World& world);
};

// For everybody who starts his game. What isn't said stays as the server was started.
struct ServiceNotice {
  static constexpr const char* OPTION = Zal::OptionData::STATUS;
  void Describe(Engine::Fields& fields);
  std::optional<bool> IsOnline;
  std::string Message;  // why they aren't; there is one in each language when this is empty
  std::optional<bool> IsRetired;
  std::optional<std::vector<std::string>> DisabledServices;
  std::string Terms;  // another text than before has players agree to the terms anew

  static ServiceNotice Of(const World& world);
};

// Throws FormatError when it is one of these, or has switches (switches.h), and can't be understood.
void CheckOperatorsOption(const OnlineOption& option);

}  // namespace Backend
