// What the device keeps for each of its players, not for all who play on it, has his account's number in its key:
//
//   LocalDataManager::Instance().LoadIntEntry(OwnKey("LastSeenGift"), 0);
#pragma once
#include <string>
#include <string_view>

namespace Zal {

std::string OwnKey(std::string_view name);

}  // namespace Zal
