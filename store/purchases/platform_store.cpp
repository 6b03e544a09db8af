#include "store/purchases/platform_store.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

namespace {

constexpr const char* KEY = "PaidPurchases";

using Orvex::JsonMapper;
using Orvex::JsonValue;
using Transactions = std::vector<Transaction>;

struct OddPayments {
  bool AreTold = false;
};

int64_t Now() { return Engine::World::Current().Clock.UnixMilliseconds(); }

// As they stand there. What is no list is a single odd one.
JsonValue::Array Entries() {
  const std::string text = Engine::World::Current().Get<Engine::Preferences>().GetText(KEY);
  if (text.empty()) return {};
  try {
    const JsonValue document = JsonValue::Parse(text);
    if (const auto* const entries = document.As<JsonValue::Array>()) return *entries;
  } catch (const Engine::FormatError&) {
    // It stays as it is, too.
  }
  return {text};
}

std::optional<Transaction> Read(const JsonValue& entry) {
  try {
    const auto read = JsonMapper::To<Transaction>(entry);
    if (!read.Id.empty()) return read;
  } catch (const Engine::FormatError&) {
    // It is damaged, or that of a newer game.
  }
  if (!std::exchange(Engine::World::Current().Get<OddPayments>().AreTold, true))
    LogWrapper::LogError("The device knows of a purchase that can't be read.");
  return std::nullopt;
}

Transactions Load() {
  Transactions transactions;
  for (const JsonValue& entry : Entries())
    if (auto read = Read(entry)) transactions.push_back(std::move(*read));
  return transactions;
}

// On the disk at once: the game may end at any time. What can't be read stays there for a game that can.
void Save(const Transactions& transactions) {
  JsonValue::Array entries = Entries();
  std::erase_if(entries, [](const JsonValue& entry) { return Read(entry).has_value(); });
  for (Transaction each : transactions) entries.push_back(JsonMapper::From(each));
  Engine::Preferences& preferences = Engine::World::Current().Get<Engine::Preferences>();
  preferences.SetText(KEY, JsonValue(entries).ToJson());
  preferences.Flush();
}

Transaction Add(const StoreItemObject& item, int64_t paidAt) {
  const int64_t account = RunningGame::Current().AccountId();
  const Transaction made{
      .Id = std::to_string(account) + "-" + std::to_string(OperationUidGenerator::GetOperationUID()),
      .ProductKey = item.ItemCost->RealMoneyCost->ProductKey,
      .StoreItemGuid = item.ItemGUID,
      .NameKey = item.NameLoc,
      .AccountId = account,
      .PaidAt = paidAt};
  Transactions all = Load();
  all.push_back(made);
  Save(all);
  return made;
}

Engine::Task<bool> AskParents() {
  const Engine::SystemQuestion question{Localize("IDS_GUARDIAN_TITLE"),
                                        Localize("IDS_GUARDIAN_DESC"),
                                        {Localize("IDS_GUARDIAN_ASKED"), Localize("IDS_GUARDIAN_BACK")}};
  const size_t answer = co_await Engine::World::Current().Get<Engine::Device>().Questions.Ask(question);
  co_return answer == 0;
}

}  // namespace

void Transaction::Describe(Engine::Fields& fields) {
  fields("id", Id);
  fields("product", ProductKey);
  fields("item", StoreItemGuid, Engine::Optional{});
  fields("name", NameKey, Engine::Optional{});
  fields("account", AccountId);
  fields("paidAt", PaidAt);
  fields("reported", IsReported, Engine::Optional{});
}

Engine::Task<PaymentResult> PlatformStore::Purchase(Engine::Ptr<StoreItemObject> item, std::string price) {
  if (RunningGame::Current().IsChild()) {
    const bool isAllowed = co_await AskParents();
    if (!isAllowed) co_return PaymentResult{PurchaseErrorReason::UserCancelled, {}};
  }
  enum Answer : size_t { Pays, PaysSlowly, AsksFirst, IsDeclined, Cancels };
  const Engine::SystemQuestion question{
      Localize("IDS_PAYMENT_TITLE"),
      Localize("IDS_PAYMENT_TEXT", {Localize(item->NameLoc), price}),
      {Localize("IDS_PAYMENT_PAY"), Localize("IDS_PAYMENT_SLOW"), Localize("IDS_PAYMENT_ASK_FIRST"),
       Localize("IDS_PAYMENT_DECLINED"), Localize("IDS_CANCEL")}};
  const size_t answer = co_await Engine::World::Current().Get<Engine::Device>().Questions.Ask(question);
  if (answer == PaysSlowly) co_await Engine::Delay(5);
  if (answer == AsksFirst) {
    Add(*item, Now() + DEFERRED_SECONDS * 1000);
    co_return PaymentResult{PurchaseErrorReason::PurchaseDeferred, {}};
  }
  if (answer == IsDeclined) co_return PaymentResult{PurchaseErrorReason::PaymentDeclined, {}};
  if (answer == Cancels) co_return PaymentResult{PurchaseErrorReason::UserCancelled, {}};
  co_return PaymentResult{{}, Add(*item, 0)};
}

Transactions PlatformStore::UnderWay() {
  Transactions his = Load();
  std::erase_if(his, [account = RunningGame::Current().AccountId()](const Transaction& each) {
    return each.AccountId != account;
  });
  return his;
}

Transactions PlatformStore::Unconfirmed() {
  Transactions paid = UnderWay();
  // The device's clock may be put back a little, and he waits so much longer. What seems to take far longer was paid before
  // it was put back by days.
  constexpr int64_t LONGEST = 2 * DEFERRED_SECONDS * 1000;
  std::erase_if(paid, [now = Now()](const Transaction& each) {
    return each.PaidAt > now && each.PaidAt <= now + LONGEST;
  });
  return paid;
}

bool PlatformStore::MarkReported(const std::string& transactionId) {
  Transactions all = Load();
  const auto paid = std::ranges::find(all, transactionId, &Transaction::Id);
  if (paid == all.end() || std::exchange(paid->IsReported, true)) return false;
  Save(all);
  return true;
}

void PlatformStore::Confirm(const std::string& transactionId) {
  Transactions all = Load();
  std::erase_if(all, [&](const Transaction& each) { return each.Id == transactionId; });
  Save(all);
}

}  // namespace Zal
