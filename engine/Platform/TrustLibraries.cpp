// Their threads keep their order by means that the thread checker does not see.
#ifdef __SANITIZE_THREAD__
extern "C" const char* __tsan_default_suppressions() { return "race:swrast_dri.so\nrace:librsvg-2.so"; }
#endif
