#include "creatures/classes/class_chart.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::Ptr;
using Engine::Vector2;

namespace {

constexpr float ICON = 110, FAINT = 0.4f;
constexpr Vector2 CORNERS[] = {{0, 195}, {-240, -195}, {240, -195}};

std::vector<Ptr<CreatureClass>> AllClasses() {
  std::vector<Ptr<CreatureClass>> classes;
  for (const auto& one : DataManager::Instance().Data.CreatureClasses.Records()) classes.push_back(one);
  std::ranges::sort(classes, {}, [](const auto& one) { return one->SortingOrder; });
  return classes;
}

// In the middle of its elements' corners.
Vector2 PlaceOf(const CreatureClass& one, const std::vector<std::string>& elements) {
  Vector2 sum;
  for (const auto& element : one.Elements) {
    const auto corner = static_cast<size_t>(std::ranges::find(elements, element.Guid) - elements.begin());
    if (corner < std::size(CORNERS)) sum += CORNERS[corner];
  }
  return one.Elements.empty() ? sum : sum / float(one.Elements.size());
}

bool IsPartOf(const CreatureClass& part, const CreatureClass& whole) {
  return !part.Elements.empty() && whole.HasAllElements(part.Elements);
}

}  // namespace

void ClassChart::Describe(Engine::Fields& fields) { fields("_icons", _icons, Engine::Count{MOST_CLASSES}); }

void ClassChart::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  PutPart(GatherParts(*this), {}, {WIDTH, HEIGHT});
  for (const auto& icon : _icons) {
    PutPart(icon->Owner(), {}, {ICON, ICON});
    icon->Owner().Add<HoldEventTrigger>();
  }
}

void ClassChart::Show(const Ptr<CreatureClass>& chosen) {
  _listeners.Clear();
  const std::vector<Ptr<CreatureClass>> classes = AllClasses();
  std::vector<std::string> elements;
  for (const auto& one : classes)
    if (one->Elements.size() == 1) elements.push_back(one->Elements.front().Guid);
  for (size_t i = 0; i < _icons.size(); i++) {
    CreatureClassIcon& icon = *_icons[i];
    icon.Owner().SetActive(i < classes.size());
    if (i >= classes.size()) continue;
    const Ptr<CreatureClass>& one = classes[i];
    icon.SetCreatureClass(one, true);
    const float scale = one == chosen ? 1.3f : 1;
    icon.Owner().LocalScale = {scale, scale, 1};
    icon.SetAlpha(!chosen || IsPartOf(*one, *chosen) ? 1 : FAINT);
    Engine::RectOf(icon).SetAnchoredPosition(PlaceOf(*one, elements));
    _listeners.Add(icon.Owner().Get<HoldEventTrigger>()->Tapped, [this, one] { Tapped.Raise(one); });
  }
}

}  // namespace Zal
