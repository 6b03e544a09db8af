// Which creatures count, by the filters of requirements and of special objectives. The client only words them.
#pragma once
#include <string>

#include "backend/framework/account.h"
#include "data/records/achievements/creature_filters.h"

namespace Backend {

// The species by its GUID. Without filters, all count.
bool Passes(Account& player, const Engine::Ptr<Zal::CreatureCategoryFilterList>& filters,
            const std::string& species);

}  // namespace Backend
