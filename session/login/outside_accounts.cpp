#include "session/login/outside_accounts.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/support/guid.h"
#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/scene/world.h"
#include "net/runtime/preferences.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_method_name.h"

namespace Zal {

namespace {

// As many as the sheet has room for.
constexpr size_t MOST = 4;

std::string KeyOf(std::string_view service) { return "OutsideUser" + std::string(service); }

void KeepUser(std::string_view service, const std::string& id) {
  const auto preferences = OrvexNetWrapper::GetService<OrvexNet::Preferences>();
  if (id.empty() && !preferences->Exist(KeyOf(service))) return;
  preferences->Set(KeyOf(service), id);
  preferences->SaveToDisk();
}

std::string MakeSecret() { return Orvex::Guid::NewGuid().ToText() + Orvex::Guid::NewGuid().ToText(); }

}  // namespace

void OutsideAccount::Describe(Engine::Fields& fields) {
  fields("service", Service);
  fields("id", Id);
  fields("name", Name);
  fields("secret", Secret);
  fields("withdrawn", IsWithdrawn, Engine::Optional{});
}

std::string OutsideAccounts::Path() const {
  constexpr const char* FILE = "outside-accounts";
  const auto& own = Engine::World::Current().Get<Engine::Directories>().Persistent;
  return Folder.empty() ? own.PathOf(FILE) : Engine::Folder(Folder).PathOf(FILE);
}

std::vector<OutsideAccount> OutsideAccounts::Load() const {
  const std::optional<std::string> content = Engine::ReadFileIfThere(Path());
  if (!content) return {};
  try {
    const auto text = OrvexNetWrapper::GetService<OrvexNet::StorageCipher>()->Decrypt(*content);
    if (text) return Orvex::JsonMapper::To<std::vector<OutsideAccount>>(Orvex::JsonValue::Parse(*text));
  } catch (const Engine::Error&) {
    // As good as one that can't be decrypted.
  }
  Engine::LogError("Accounts", "The accounts at other services can't be read, and are now in " +
                                   Engine::SetFileAside(Path()));
  return {};
}

void OutsideAccounts::Save(const std::vector<OutsideAccount>& accounts) const {
  const std::string text = Orvex::JsonMapper::From(accounts).ToJson();
  Engine::WriteFileAtomically(Path(), OrvexNetWrapper::GetService<OrvexNet::StorageCipher>()->Encrypt(text));
}

bool OutsideAccounts::HasAny(std::string_view service) const {
  const std::vector<OutsideAccount> all = Load();
  return Engine::Contains(all, service, &OutsideAccount::Service);
}

std::optional<OutsideAccount> OutsideAccounts::UserOf(std::string_view service) const {
  const auto preferences = OrvexNetWrapper::GetService<OrvexNet::Preferences>();
  const std::string id = preferences->TryGet<std::string>(KeyOf(service)).value_or("");
  if (id.empty()) return std::nullopt;
  for (const OutsideAccount& account : Load()) {
    const bool isUsable = !account.IsWithdrawn && !account.Secret.empty();
    if (account.Service == service && account.Id == id && isUsable) return account;
  }
  return std::nullopt;
}

Engine::Task<bool> OutsideAccounts::SignIn(std::string service) {
  std::vector<OutsideAccount> known = Load();
  std::erase_if(known, [&](const OutsideAccount& account) { return account.Service != service; });
  Engine::SystemQuestion question{
      Localize("IDS_OUTSIDE_TITLE", {NameOfLoginMethod(service)}), Localize("IDS_OUTSIDE_TEXT"), {}};
  for (const OutsideAccount& account : known) question.Answers.push_back(account.Name);
  const bool hasRoom = known.size() < MOST;
  if (hasRoom) question.Answers.push_back(Localize("IDS_OUTSIDE_NEW"));
  question.Answers.push_back(Localize("IDS_OUTSIDE_CANCEL"));
  const size_t answer =
      co_await Engine::World::Current().Get<Engine::Device>().Questions.Ask(std::move(question));
  if (answer >= known.size() + (hasRoom ? 1 : 0)) co_return false;

  // Another device may have changed the file meanwhile.
  std::vector<OutsideAccount> all = Load();
  std::string id;
  if (answer < known.size()) {
    id = known[answer].Id;
    const auto chosen = std::ranges::find(all, id, &OutsideAccount::Id);
    if (chosen == all.end()) co_return false;
    chosen->IsWithdrawn = false;
    if (chosen->Secret.empty()) chosen->Secret = MakeSecret();  // withdrawn by an older version
  } else {
    id = Orvex::Guid::NewGuid().ToText();
    const std::string name = Localize("IDS_OUTSIDE_NAME", {static_cast<int64_t>(known.size() + 1)});
    all.push_back({service, id, name, MakeSecret()});
  }
  Save(all);
  KeepUser(service, id);
  co_return true;
}

void OutsideAccounts::SignOut(std::string_view service) { KeepUser(service, ""); }

void OutsideAccounts::NameUser(std::string_view service, const std::string& name) {
  const std::optional<OutsideAccount> user = UserOf(service);
  if (!user || user->Name == name) return;
  std::vector<OutsideAccount> all = Load();
  const auto own = std::ranges::find(all, user->Id, &OutsideAccount::Id);
  if (own == all.end()) return;
  own->Name = name;
  Save(all);
}

void OutsideAccounts::Withdraw(std::string_view service) {
  const std::optional<OutsideAccount> user = UserOf(service);
  if (!user) return;
  std::vector<OutsideAccount> all = Load();
  for (OutsideAccount& account : all) {
    if (account.Service == service && account.Id == user->Id) account.IsWithdrawn = true;
  }
  Save(all);
  SignOut(service);
}

}  // namespace Zal
