// Words the rules of a tournament on its own object: each by its title with whether the team keeps to it, or
// with all that players should know.
#pragma once
#include <functional>

#include "data/records/battles/tournament_rule_data.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace Zal {

class BattleRestrictionView : public Engine::Component {
 public:
  using Rule = Ptr<IBaseTournamentData>;

  void Describe(Engine::Fields& fields) override;

  void SetupShortView(const std::vector<Rule>& rules, const std::function<bool(const Rule&)>& isMet);
  void SetupDetailView(const std::vector<Rule>& rules);

 private:
  void LoadIcons(const std::vector<Rule>& rules);
  void Show(const std::vector<std::string>& lines, const char* gap);

  Engine::Ref<Engine::Text> _lines;
};

}  // namespace Zal
