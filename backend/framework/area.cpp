/*
 * Collects the functions that Area constants hand over as they are constructed, and calls them
 * when a table is to be filled. AllFor keeps a separate list for each kind of table, and the
 * parameter type of the function picks the list. AddAll reaches only areas constructed before it
 * is called.
 */
#include "backend/framework/area.h"

#include <vector>

namespace Backend {

namespace {

// Made by the first area, since no order holds among the constants of different files.
template <class T>
std::vector<void (*)(T&)>& AllFor() {
  static std::vector<void (*)(T&)> all;
  return all;
}

}  // namespace

Area::Area(void (*add)(CommandTable&)) { AllFor<CommandTable>().push_back(add); }
Area::Area(void (*add)(ServiceTable&)) { AllFor<ServiceTable>().push_back(add); }
Area::Area(void (*listen)(Deeds&)) { AllFor<Deeds>().push_back(listen); }
Area::Area(void (*answer)(Answers&)) { AllFor<Answers>().push_back(answer); }

void Area::AddAll(CommandTable& commands) {
  for (const auto add : AllFor<CommandTable>()) add(commands);
}
void Area::AddAll(ServiceTable& services) {
  for (const auto add : AllFor<ServiceTable>()) add(services);
}
void Area::AddAll(Deeds& deeds) {
  for (const auto listen : AllFor<Deeds>()) listen(deeds);
}
void Area::AddAll(Answers& answers) {
  for (const auto answer : AllFor<Answers>()) answer(answers);
}

}  // namespace Backend
