// The tabs of a screen, of which one is chosen, and the page that each of them shows.
//
//   fields("_mailTab", _mailTab), fields("_newsTab", _newsTab);                  // toggles
//   fields("_tabs", _tabs, OnSameObject{});                                      // a Ref<TabGroup<NewsTab>>
//
//   void ArrangeTemplate() override {
//     _tabs->AddTab(NewsTab::Mail, *_mailTab, _mailPage);
//     _tabs->AddTab(NewsTab::News, *_newsTab, _newsPage);
//   }
//   _listeners.Add(_tabs->Selected, this, &NewsScreen::ShowTab);
//
// MaySelect can decline what the player taps, for instance to ask him first: the old tab is lit again. Select
// then changes the tab.
#pragma once
#include <functional>
#include <vector>

#include "engine/interface/toggle.h"

namespace Zal {

// What tab groups have in common, whatever their tabs are called.
class AnyTabGroup : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 protected:
  void Add(int32_t id, Engine::Toggle& toggle, const Engine::Ref<Engine::SceneObject>& page);
  void Choose(int32_t id);
  int32_t Chosen() const { return _chosen; }

  virtual bool IsDeclined(int32_t id) const = 0;
  virtual void Announce(int32_t id) = 0;

 private:
  struct Entry {
    void Describe(Engine::Fields& fields);
    int32_t Id = 0;
    Engine::Ref<Engine::Toggle> Toggle;
    Engine::Ref<Engine::SceneObject> Page;
  };

  void OnEnabled() override;
  void OnToggled(int32_t id, bool isOn);
  void Show();

  std::vector<Entry> _tabs;
  int32_t _chosen = 0;
};

template <class Tab>
class TabGroup : public AnyTabGroup {
 public:
  // For the template. The first tab is chosen unless somebody chooses another one. It may be without a page.
  void AddTab(Tab tab, Engine::Toggle& toggle, const Engine::Ref<Engine::SceneObject>& page = nullptr) {
    Add(static_cast<int32_t>(tab), toggle, page);
  }

  void Select(Tab tab) { Choose(static_cast<int32_t>(tab)); }
  Tab Current() const { return static_cast<Tab>(Chosen()); }
  Engine::Event<Tab> Selected;
  std::function<bool(Tab)> MaySelect;

 private:
  bool IsDeclined(int32_t id) const override { return MaySelect && !MaySelect(static_cast<Tab>(id)); }
  void Announce(int32_t id) override { Selected.Raise(static_cast<Tab>(id)); }
};

}  // namespace Zal
