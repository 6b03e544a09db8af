// The gift and the offers with which players are welcomed who come back after a long time. They are live events that run for
// this player alone.
#pragma once
#include <map>

#include "backend/framework/account.h"
#include "commands/returning/welcome_back_save.h"
#include "data/records/events/welcome_back_events.h"

namespace Backend {

// How many milliseconds a day has, by which all for those who come back is measured. Developers make it shorter.
int64_t& WelcomeDay(World& world);

// Begins those of a feature, unless the last time is less than so many days ago. The map tells the client which are his.
void BeginWelcome(Account& player, std::map<std::string, Zal::WelcomeBackFeature>& features,
                  const std::string& feature, int32_t cooldownDays);

// The event that brings him another returner pass than the usual one; none for most.
Engine::Ptr<Zal::WelcomeBackReturnerPassEvent> FindPassEvent(Account& player);

}  // namespace Backend
