// Once the graphics driver is unloaded, all that it keeps for the whole run looks lost to the leak checker.
#ifdef __SANITIZE_ADDRESS__
extern "C" int dlclose(void*) noexcept { return 0; }
#endif
