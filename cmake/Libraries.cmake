# Every library comes from the distribution: tools/scripts/packages.txt names the packages.
find_package(PkgConfig REQUIRED)
pkg_check_modules(Sdl REQUIRED IMPORTED_TARGET sdl2 SDL2_image)
pkg_check_modules(Gles REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(Fonts REQUIRED IMPORTED_TARGET freetype2 harfbuzz)
pkg_check_modules(Xml REQUIRED IMPORTED_TARGET pugixml)
pkg_check_modules(Svg REQUIRED IMPORTED_TARGET librsvg-2.0)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
