#include "backend/web/continents.h"

#include "engine/core/contains.h"

namespace Backend {

std::string_view ContinentOf(std::string_view country) {
  static constexpr struct {
    std::string_view Name, Countries;
  } CONTINENTS[] = {
      {"EU",
       "AD AL AT AX BA BE BG BY CH CY CZ DE DK EE ES FI FO FR GB GG GI GR HR HU IE IM IS IT JE LI LT LU LV MC MD "
       "ME MK MT NL NO PL PT RO RS RU SE SI SJ SK SM UA VA XK"},
      {"AS",
       "AE AF AM AZ BD BH BN BT CN GE HK ID IL IN IQ IR JO JP KG KH KP KR KW KZ LA LB LK MM MN MO MV MY NP OM PH "
       "PK PS QA SA SG SY TH TJ TL TM TR TW UZ VN YE"},
      {"AF",
       "AO BF BI BJ BW CD CF CG CI CM CV DJ DZ EG EH ER ET GA GH GM GN GQ GW KE KM LR LS LY MA MG ML MR MU MW MZ "
       "NA NE NG RE RW SC SD SH SL SN SO SS ST SZ TD TG TN TZ UG YT ZA ZM ZW"},
      {"SA", "AR BO BR CL CO EC FK GF GY PE PY SR UY VE"},
      {"OC", "AS AU CK FJ FM GU KI MH MP NC NF NR NU NZ PF PG PN PW SB TK TO TV UM VU WF WS"},
      {"AN", "AQ BV GS HM TF"}};
  for (const auto& [name, countries] : CONTINENTS) {
    if (country.size() == 2 && Engine::Contains(countries, country)) return name;
  }
  return "NA";
}

}  // namespace Backend
