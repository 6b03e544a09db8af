#pragma once

namespace Backend {

class Account;
class CommandTable;
class Deeds;
class ServiceTable;
class Session;
class World;
struct Settings;

}  // namespace Backend
