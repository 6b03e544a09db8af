#pragma once

namespace Backend {

class CommandTable;
class Session;
struct Account;
struct Settings;
struct World;

}  // namespace Backend
