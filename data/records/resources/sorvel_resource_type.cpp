/*
 * Supplies the table that pairs resource ids with their names, kept by hand, so a new enumerator
 * has no name until it gets a row here.
 */
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

// The argument only picks this overload by its type; its value is not read, so any enumerator
// yields the whole table.
EnumerationNames NamesOf(SorvelResourceType) {
  // Static storage keeps the rows alive after the return, for a result that refers to them.
  static constexpr Engine::EnumerationName NAMES[] = {
      {1, "Hardcash"},
      {2, "Softcash"},
      {3, "VipPoint"},
      {5, "Dart"},
      {6, "PremiumDart"},
      {7, "Trophies"},
      {8, "VictoryPoints"},
      {176, "AEP_Attack"},
      {177, "AEP_Health"},
      {178, "AEP_Speed"},
      {179, "AEP_Defense"},
      {180, "AEP_Critical"},
      {191, "Caring_Food"},
      {192, "Caring_Play"},
      {193, "Caring_Interaction"},
      {431, "AEP_Attack_Reset_Token"},
      {432, "AEP_Health_Reset_Token"},
      {433, "AEP_Speed_Reset_Token"},
      {434, "AEP_Defense_Reset_Token"},
      {435, "AEP_Critical_Reset_Token"},
      {516, "Catalyst"},
      {517, "Catalyst_Minor"},
      {518, "Catalyst_Major"},
      {621, "BrawlCoins"},
      {680, "Generic_Dna_Common"},
      {681, "Generic_Dna_Rare"},
      {682, "Generic_Dna_Epic"},
      {683, "Generic_Dna_Legendary"},
      {684, "Generic_Dna_Unique"},
      {685, "Generic_Dna_Apex"},
      {686, "Generic_Dna_Omega"},
      {742, "IoT_Ticket_Normal"},
      {743, "IoT_Ticket_Hard"},
      {744, "IoT_Ticket_Universal"},
  };
  return NAMES;
}

}  // namespace Zal
