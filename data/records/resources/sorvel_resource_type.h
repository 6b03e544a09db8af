// The backend's ids of the resources that code knows by name. Data may hold others.
#pragma once
#include "data/records/record.h"

namespace Zal {

// The numbers have gaps, such as 4 and 9 to 175, so they cannot be counted through or used as
// indexes. An id cast from data may match no enumerator, so a switch needs a case for the rest.
enum class SorvelResourceType {
  Hardcash = 1,
  Softcash = 2,
  VipPoint = 3,
  Dart = 5,
  PremiumDart = 6,
  Trophies = 7,
  VictoryPoints = 8,
  AEP_Attack = 176,
  AEP_Health = 177,
  AEP_Speed = 178,
  AEP_Defense = 179,
  AEP_Critical = 180,
  Caring_Food = 191,
  Caring_Play = 192,
  Caring_Interaction = 193,
  // The five reset tokens keep the order of the five AEP ids, each 255 higher: speed is 178, its
  // token 178 + 255 = 433.
  AEP_Attack_Reset_Token = 431,
  AEP_Health_Reset_Token = 432,
  AEP_Speed_Reset_Token = 433,
  AEP_Defense_Reset_Token = 434,
  AEP_Critical_Reset_Token = 435,
  Catalyst = 516,
  Catalyst_Minor = 517,
  Catalyst_Major = 518,
  BrawlCoins = 621,
  Generic_Dna_Common = 680,
  Generic_Dna_Rare = 681,
  Generic_Dna_Epic = 682,
  Generic_Dna_Legendary = 683,
  Generic_Dna_Unique = 684,
  Generic_Dna_Apex = 685,
  Generic_Dna_Omega = 686,
  IoT_Ticket_Normal = 742,
  IoT_Ticket_Hard = 743,
  IoT_Ticket_Universal = 744
};
EnumerationNames NamesOf(SorvelResourceType);

}  // namespace Zal
