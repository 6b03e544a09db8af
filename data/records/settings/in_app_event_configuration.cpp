/*
 * Ties the link words to their data keys, which do not always follow the field names: PromosLink
 * is "iaecmrl", PVELink "iaecpl".
 */
#include "data/records/settings/in_app_event_configuration.h"

namespace Zal {

void InAppEventConfiguration::Describe(Fields& fields) {
  fields("iaecel", ESDLink);
  fields("iaecmrl", PromosLink);
  fields("iaecrl", RaidLink);
  fields("iaecpl", PVELink);
  fields("iaecll", TournamentLink);
  fields("iaecnl", NewsLink);
  fields("iaecmil", MailLink);
  fields("iaeccl", CampaignLink);
}

}  // namespace Zal
