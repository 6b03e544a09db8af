#include "ui/widgets/tab_group.h"

namespace Zal {

void AnyTabGroup::Entry::Describe(Engine::Fields& fields) {
  fields("Id", Id);
  fields("Toggle", Toggle, Engine::LeftEmpty{});
  fields("Page", Page, Engine::LeftEmpty{});
}

void AnyTabGroup::Describe(Engine::Fields& fields) {
  fields("_tabs", _tabs);
  fields("_chosen", _chosen);
}

void AnyTabGroup::Add(int32_t id, Engine::Toggle& toggle, const Engine::Ref<Engine::SceneObject>& page) {
  if (_tabs.empty()) _chosen = id;
  _tabs.push_back({id, toggle, page});
}

void AnyTabGroup::OnEnabled() {
  for (const Entry& tab : _tabs) {
    _listeners.Add(tab.Toggle->Changed, [this, id = tab.Id](bool isOn) { OnToggled(id, isOn); });
  }
  Show();
}

void AnyTabGroup::Choose(int32_t id) {
  const bool isNew = std::exchange(_chosen, id) != id;
  Show();
  if (isNew) Announce(id);
}

void AnyTabGroup::OnToggled(int32_t id, bool isOn) {
  if (!isOn || IsDeclined(id)) return Show();
  Choose(id);
}

void AnyTabGroup::Show() {
  for (const Entry& tab : _tabs) {
    tab.Toggle->SetIsOnSilently(tab.Id == _chosen);
    if (tab.Page) tab.Page->SetActive(tab.Id == _chosen);
  }
}

}  // namespace Zal
