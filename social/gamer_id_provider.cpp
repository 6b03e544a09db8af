#include "social/gamer_id_provider.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "net/services/friends.h"

namespace Zal {

std::string GamerIdProvider::GetPseudoFromGamerId(const std::string& gamerId) {
  if (gamerId.empty()) return Localize("IDS_GUEST_NAME");
  constexpr size_t TAG_LENGTH = 5;
  if (gamerId.find(TAG_SEPARATOR) == gamerId.npos) return gamerId;
  return gamerId.size() < TAG_LENGTH ? "" : gamerId.substr(0, gamerId.size() - TAG_LENGTH);
}

std::string GamerIdProvider::GetTagFromGamerId(const std::string& gamerId) {
  const size_t tag = gamerId.find(TAG_SEPARATOR);
  return tag == gamerId.npos ? "" : gamerId.substr(tag);
}

GamerInfos GamerIdProvider::GetMyGamerInfo() const { return {{RunningGame::Current().AccountId(), _own}}; }

Engine::Task<> GamerIdProvider::FetchMyGamerInfo() {
  const auto request = Engine::New<OrvexNet::GetGamerId>();
  const Engine::Task<> sent = request->Send();
  co_await sent;
  if (!request->HasPayloadData() || !IsValid()) co_return;
  Instance()._own = {request->Response()->ValidatedGamerId, request->Response()->IconId};
  Instance().OwnChanged.Raise();
}

Engine::Task<GamerInfos> GamerIdProvider::GetGamerIds(std::vector<int64_t> accounts) const {
  const auto request = Engine::New<OrvexNet::GetGamerIds>();
  request->Body->AccountIds = std::move(accounts);
  const Engine::Task<> sent = request->Send();
  co_await sent;
  GamerInfos infos;
  if (!request->HasPayloadData()) co_return infos;
  for (const auto& entry : request->Response()->List)
    infos[entry.AccountId] = {entry.ValidatedGamerId, entry.IconId};
  co_return infos;
}

Engine::Task<std::string> GamerIdProvider::GetPseudo(int64_t account) const {
  GamerInfos known = GetMyGamerInfo();
  if (!known.contains(account)) {
    const Engine::Task<GamerInfos> asked = GetGamerIds(std::vector<int64_t>(1, account));
    known = co_await asked;
  }
  co_return known.contains(account) ? GetPseudoFromGamerId(known.at(account).GamerId) : "";
}

}  // namespace Zal
