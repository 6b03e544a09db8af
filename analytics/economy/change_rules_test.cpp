#include "analytics/economy/change_rules.h"

#include <gtest/gtest.h>

namespace Zal {
namespace {

using Kestova::Analytics::Action;

TEST(ChangeRulesTest, TheFirstReasonThatFitsCounts) {
  struct Case {
    const char *Context, *SubContext, *Api, *Flow, *Category, *EconomicType;
    int64_t Coins;
    Kestova::Analytics::Action Action;
    const char* Reason;
  };
  const Case CASES[] = {
      {"market", "md", "PurchaseItemListener", "Out", "na", "monetization", -100, Action::BuyWithGameCurrency,
       ""},
      {"MARKET", "md", "PostTransactionLogic", "In", "na", "monetization", 100, Action::BuyWithIAP, ""},
      {"market", "market_container", "PurchaseItemListener", "In", "free", "monetization", 5, Action::Bonus,
       "Free Incubator"},
      {"lab", "character_sheet_aep", "RefundAEPFromCreatureListener", "In", "na", "gameplay", 0,
       Action::Bonus, "Refund Stat Boost"},
      {"lab", "character_sheet_aep", "RefundAEPFromCreatureListener", "Out", "na", "gameplay", 0, Action::Use,
       ""},
      {"somewhere", "raid_end", "x", "In", "na", "gameplay", 7, Action::Bonus, "Raid"},
      // Paid for sending a drone, but it is the drone that counts.
      {"expedition_drone", "send_drone", "x", "Out", "na", "gameplay", -7, Action::Use, ""},
      {"somewhere", "somehow", "x", "In", "na", "gameplay", 7, Action::NoChange, ""},
  };
  for (const Case& one : CASES) {
    const auto text = [](const char* value) { return std::any(std::string(value)); };
    const ChangeAction action = ActionOf({{"transformation_context", text(one.Context)},
                                          {"transformation_subcontext", text(one.SubContext)},
                                          {"server_api", text(one.Api)},
                                          {"flow", text(one.Flow)},
                                          {"resource_change_category", text(one.Category)},
                                          {"economic_change_type", text(one.EconomicType)},
                                          {"delta_coins", one.Coins}});
    EXPECT_EQ(action.Action, one.Action) << one.Context << " " << one.SubContext << " " << one.Api;
    EXPECT_EQ(action.ReasonForBonus.value_or(""), one.Reason) << one.Context << " " << one.SubContext;
  }
}

}  // namespace
}  // namespace Zal
