#include "ui/team_selection/restrictions_viewer.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr const char *MET = "✓ ", *UNMET = "✗ ", *OPEN = "• ";

}  // namespace

void RestrictionsViewer::Describe(Engine::Fields& fields) {
  fields("_lines", _lines, Engine::OnSameObject{});
}

void RestrictionsViewer::ArrangeTemplate() { StyleLabel(*_lines, 30, Engine::TextAlignment::Centre); }

void RestrictionsViewer::Show(const SlotValidator& restrictions, const SlotValidator& recommendations,
                              Lack lack, const Ptr<Creature>& creature) {
  std::vector<std::string> lines = _battleRules;
  for (const auto& constraint : restrictions.GetConstraints()) {
    const bool isUnmet =
        lack == Lack::Everything || (lack == Lack::Level && constraint.As<LevelConstraint>());
    lines.push_back((isUnmet ? UNMET : MET) + constraint->GetConstraintTextLocalizedKey());
  }
  if (!recommendations.IsEmpty()) lines.push_back(Localize("IDS_TEAMSELECT_RECOMMENDED"));
  for (const auto& constraint : recommendations.GetConstraints()) {
    const char* const mark = !creature                                             ? OPEN
                             : constraint->IsCreatureValidForConstraint(*creature) ? MET
                                                                                   : UNMET;
    lines.push_back(mark + constraint->GetConstraintTextLocalizedKey());
  }
  if (lines.empty()) lines.push_back(MET + ConstraintHelper::GetNoRestrictionsLocalized());
  _lines->SetText(Orvex::Join(lines, "\n"));
  Owner().SetActive(true);
}

}  // namespace Zal
