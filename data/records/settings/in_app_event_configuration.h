// The words by which a link from the app store names a part of the game.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct InAppEventConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "IN_APP_EVENT_CFG";

  std::string ESDLink = "esd";
  std::string PromosLink = "market";
  std::string RaidLink = "raid";
  std::string PVELink = "pve";
  std::string TournamentLink = "lot";
  std::string NewsLink = "news";
  std::string MailLink = "mail";
  std::string CampaignLink = "campaign";

  void Describe(Fields& fields) override;
};
using InAppEventConfigurationWrapper = AuthoredObjectWrapper<InAppEventConfiguration>;

}  // namespace Zal
