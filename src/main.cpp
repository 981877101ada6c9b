#include <cstdio>

int main() { std::puts("Barnroad has no game yet."); }
