/*
 * Contexts enter a list that belongs to their world when they are enabled and leave it when
 * disabled; reports read the names from there.
 */
#include "analytics/hub/logical_context.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Zal {

namespace {

struct ActiveContexts {
  std::vector<const LogicalContext*> All;
};

}  // namespace

void LogicalContext::AddTo(Engine::SceneObject& object, const std::string& name) {
  const auto present = object.Get<LogicalContext>();
  (present ? *present : object.Add<LogicalContext>()).ContextName = name;
}

std::vector<std::string> LogicalContext::ActiveNames() {
  std::vector<std::string> names;
  // Events may be reported while there is no world, and then have no context.
  if (!Engine::World::Exists()) return names;
  for (const LogicalContext* context : Engine::World::Current().Get<ActiveContexts>().All) {
    names.push_back(context->ContextName);
  }
  return names;
}

void LogicalContext::Describe(Engine::Fields& fields) { fields("Name", ContextName); }

void LogicalContext::OnEnabled() { GetWorld().Get<ActiveContexts>().All.push_back(this); }

// The list holds plain pointers, so a context has to leave before it is destroyed. Enabled again,
// it joins at the end.
void LogicalContext::OnDisabled() { std::erase(GetWorld().Get<ActiveContexts>().All, this); }

}  // namespace Zal
